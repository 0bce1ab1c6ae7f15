using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Play.Leaving;

/// <summary>Takes the life that an attempt costs which was not won: once, however often the player asks to leave.</summary>
public sealed class LooseLifeCommand : ICommand
{
    public void Execute()
    {
        if (LifeSystemData.IsInLimitlessLife() || LevelHistoryData.GetLastLevelHistory().levelState != LevelState.InLevel)
            return;
        LifeSystemManager.Instance.LooseLife();
        LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState.LevelFailed);
    }
}

/// <summary>The same with a ticket of the daily puzzle; unlimited lives don't help there.</summary>
public sealed class LooseBlueLifeCommand : ICommand
{
    public void Execute()
    {
        if (LevelHistoryData.GetLastLevelHistory().levelState != LevelState.InLevel)
            return;
        BlueHeartsSystemManager.Instance.LooseBlueHeart();
        LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState.LevelFailed);
    }
}

/// <summary>Takes what the running attempt costs, whichever that is.</summary>
public sealed class PayForAttemptCommand : ICommand
{
    /// <summary>Attempts at daily puzzles cost tickets, where the configuration says so.</summary>
    public static bool CostsTicket(GameState gameState) => BlueHeartsSystemManager.Instance.PaysFor(gameState);

    public void Execute()
    {
        var game = ServiceLocator.Get<GameStateManager>()!;
        if (CostsTicket(game.GameState))
            new LooseBlueLifeCommand().Execute();
        else
            new LooseLifeCommand().Execute();
    }
}

/// <summary>Gives the running attempt up.</summary>
public sealed class QuitLevelCommand : ICommand
{
    public void Execute()
    {
        new PayForAttemptCommand().Execute();
        LevelManager.Instance?.LevelCancel(new(ServiceLocator.Get<GameStateManager>()!.GameState));
    }
}

public sealed class ReturnToLobbyCommand(ButtonLocation buttonLocation, LevelState levelState) : ICommand
{
    public void Execute()
    {
        Interstitials.ShowFor(buttonLocation);
        ServiceLocator.Get<GameStateManager>()!.ReturnToLobbyAccordingToGameState(levelState).Forget();
    }
}

internal static class Interstitials
{
    /// <summary>An advert between two screens, where the configuration has one for the button that was pressed.</summary>
    public static void ShowFor(ButtonLocation location)
    {
        if (InterstitialData.GetInterstitialConfig(location) is { active: true } config)
            ServiceLocator.Get<AdsManager>()!.ShowInter(config.force);
    }

    /// <summary>Leaves a level that is over, after whatever else waits for its turn.</summary>
    /// <param name="shown">The priority of what is shown already; -1 for nothing.</param>
    public static void AfterWaitingActions(Action leave, int shown)
    {
        if (ServiceLocator.Get<IActionSequencerService>() is { ActiveSequenceKind: SequenceKind.Level } sequencer
            && (shown >= 0 || sequencer.HasActionsInActiveSequence()))
            sequencer.AddAction(SequenceKind.Level, new RunCallbackGameAction(shown + 1, leave));
        else
            leave();
    }
}
