namespace Oravine.Game.Events.Expedition.Progress;

/// <summary>Collects what was completed since the run was last told.</summary>
public interface IInteractionsTracker
{
    List<string> GetAndClearCompletedInteractions();

    void TrackInteraction(string interactionId);
}

public sealed class InteractionsTracker : IInteractionsTracker
{
    private readonly OrderedDictionary<string, bool> _completed = [];

    public List<string> GetAndClearCompletedInteractions()
    {
        List<string> completed = [.. _completed.Keys];
        _completed.Clear();
        return completed;
    }

    public void TrackInteraction(string interactionId) => _completed.TryAdd(interactionId, true);
}
