using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.PiggyBank;
using Oravine.Game.Home.Profile.SocialProof;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.GameLoop.GoldenTile;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Winning;
using Oravine.Game.Play.Winning.Revamp;
using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Plays the levels that follow one another: each win leads on to the next one.</summary>
public sealed class VedevIvuveLevelManager(
    IVedevIvuveBoosterController boosters, GoldenTileWins goldenTiles, ISocialProofService socialProof, IExpertLevelsService expertLevels,
    IConfigDefaultsService toggles, IWinScreenRevampService winScreens) : NormalSequenceLevelManager
{
    protected override string PlayScreenName => VedevIvuvePlayScreen.Name;

    /// <summary>A beginner's win leads straight on to the next board.</summary>
    private bool PlayFtueTransitionAnimation =>
        PlayerData.Progress <= BackToLobbyData.Config.firstReturnToLobbyLevel && toggles.GetToggle("ftue_immediate_level_transition", false);

    /// <summary>The blockers of the attempt's last deadlock, as analytics call them; none without one.</summary>
    public string? GetBlockerDeadlockSource() => Board.LastDeadlock?.AllBlockerSources is { Count: > 0 } sources
        ? string.Join(',', sources.Select(blocker => blocker.ToAnalyticsSource()).OfType<string>().Distinct().Order(StringComparer.Ordinal))
        : null;

    /// <summary>The blocker for which the level stands failed.</summary>
    public BlockerType? GetSelectedBlockerType() =>
        LevelState == LevelState.LevelFailed ? LosingBlocker.Of(Game.LastFailReason)?.Type : null;

    public int? GetBlockingBlockersCount() => Board.LastDeadlock?.BlockingBlockersCount;

    /// <summary>The puzzle takes no move back: it offers the propeller instead.</summary>
    public override void OnUndo()
    {
        if (LevelState != LevelState.LevelFailed)
            boosters.TryUseBooster(BoosterType.Propeller);
    }

    protected override void OnLevelStart(LevelEntranceDetails details)
    {
        EventManager.InvokeLevelStartEvent(details);
        SignalBus.Get<EnableUserInputSignal>().Invoke(true);
        Opening.AddTutorialOnly();
    }

    protected override void OnLevelRestart(LevelEntranceDetails details)
    {
        LevelInitialize(details);
        LevelStart(details);
        EventManager.InvokeLevelRestartEvent(details);
        Stats.OnLevelRestart();
    }

    protected override void OnAttemptLost()
    {
        goldenTiles.ResetStreakQuestMultiplier();
        base.OnAttemptLost();
    }

    // Coins, cups, difficulty and the reports belong to the level that was won; where the win screen leads, to the next.
    protected override void OnLevelWin(LevelWinParams won)
    {
        ExtendWinStreaks();
        PlayerData.TotalScore++;
        var arguments = Rewards.PreLevelWin(won);
        arguments.SocialProofData = GetWinScreenSocialProofData(expertLevels.GetCurrentProgress());
        goldenTiles.RegisterStreakQuestWin(arguments);
        Attempts.SendAttemptSucceedLevel(score: 1);

        MoveOn();
        EventManager.InvokeLevelWonEvent(won);
        ReportResult(LevelResultKind.Win);
        SignalBus.Get<LevelConcludedSignal>().Invoke();
        Rewards.OnLevelWin(arguments);
        FinishWin(won);
        Celebrate(arguments).Forget();
    }

    private SocialProofData? GetWinScreenSocialProofData(int levelIndex) => socialProof.ShouldShow(levelIndex) ? socialProof.GetSocialProofData(levelIndex) : null;

    private async Task Celebrate(WinScreenArguments arguments)
    {
        var isStillHere = await Board.PlayOut();
        goldenTiles.PayCollectedTiles(arguments);
        if (isStillHere)
            ShowWinScreen(arguments).Forget();
        SignalBus.Get<LevelWonSignal>().Invoke();
        SignalBus.Get<LevelAttemptOverSignal>().Invoke();
    }

    // The league has a screen of its own; everybody else gets the newer one.
    private void OpenWinScreen(WinScreenArguments arguments)
    {
        if (OnLevelWinComponent.GetNameOfWinScreen() is var screen && screen != WinScreen.Name)
            Screens.OpenScreen(screen, arguments);
        else
            winScreens.Show(arguments, new ResourceAsset(WinScreenRevamp.HoleAsset));
    }

    private async Task ShowWinScreen(WinScreenArguments arguments)
    {
        if (!PlayFtueTransitionAnimation)
        {
            Screens.CloseAllScreens();
            SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
            if (arguments.ShowsPiggyBank)
                Screens.OpenScreen(PiggyBankScreen.Name, new PiggyBankScreenArguments(() => OpenWinScreen(arguments)));
            else
                OpenWinScreen(arguments);
        }
        else if (await Board.PlayOutAnimation())
        {
            SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
            new ContinueCommand(skipPreBoosterPopup: true, playFtueMoveInAnimation: true).Execute();
        }
    }
}
