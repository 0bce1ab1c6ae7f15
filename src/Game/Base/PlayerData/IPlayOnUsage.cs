namespace Oravine.Game.Base.PlayerData;

/// <summary>How often the running board was played on after a loss.</summary>
public interface IPlayOnUsage
{
    int GetPlayOnTotalUsage();

    int GetPlayOnBombUsage();

    int GetPlayOnOutOfTimeUsage();

    /// <summary>Uses of the merger, which an older economy counts instead.</summary>
    int GetSuperUndoUsage();

    /// <summary>One of them was the gift of a watched ad and does not make the next one dearer.</summary>
    bool ShouldDecreaseOneRevive();
}
