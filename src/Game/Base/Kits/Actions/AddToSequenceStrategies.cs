namespace Oravine.Game.Base.Kits.Actions;

/// <summary>Where a new action joins those that wait.</summary>
public interface IAddToSequenceStrategy
{
    void AddToSequence(List<IAction> sequence, IAction actionToAdd);
}

/// <summary>Lower priority numbers first, equal ones in the order in which they came.</summary>
public sealed class LowValueFirstAddStrategy : IAddToSequenceStrategy
{
    public void AddToSequence(List<IAction> sequence, IAction actionToAdd) =>
        sequence.Insert(sequence.FindLastIndex(waiting => waiting.Priority <= actionToAdd.Priority) + 1, actionToAdd);
}

/// <summary>Higher priority numbers first, equal ones in the order in which they came.</summary>
public sealed class HighValueFirstAddStrategy : IAddToSequenceStrategy
{
    public void AddToSequence(List<IAction> sequence, IAction actionToAdd)
    {
        var place = sequence.FindIndex(waiting => waiting.Priority < actionToAdd.Priority);
        sequence.Insert(place < 0 ? sequence.Count : place, actionToAdd);
    }
}
