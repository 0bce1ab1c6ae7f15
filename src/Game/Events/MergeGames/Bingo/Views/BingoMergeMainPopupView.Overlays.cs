using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.Bingo.Views;

/// <content>What lies over the page: the rules, the prizes of the card, and the end of a full card.</content>
public sealed partial class BingoMergeMainPopupView
{
    private const string PaytablePage = "rewards_paytable";

    private bool _gameplayInfoOpen;
    private bool _patternRewardsOpen;
    private int _patternRewardsStage;
    private GenericRewardsData? _patternRewardsSnapshot;
    private TaskCompletionSource? _roundWonContinue;
    private RoundWon? _roundWon;
    private bool _roundWonCanContinue;
    private bool _roundWonClicked;

    public ScenarioBase? OpenInfoPopupScenario { get; init; }

    public ScenarioBase? CloseInfoPopupScenario { get; init; }

    public ScenarioBase? ShowPatternRewardsGuideScenario { get; init; }

    public Label? PatternRewardsTitleText { get; init; }

    public Label? PatternRewardsStageText { get; init; }

    // The rows of the prizes.
    public RewardsHolderView? CellPatternRewards { get; init; }

    public RewardsHolderView? RowColumnPatternRewards { get; init; }

    public RewardsHolderView? DiagonalPatternRewards { get; init; }

    public RewardsHolderView? BoardPatternRewards { get; init; }

    // The end of a full card.
    public required SceneObject RoundWonPopup { get; init; }

    public required Label RoundWonStageText { get; init; }

    public required RewardsHolderView RoundWonRewards { get; init; }

    public required ScenarioBase RoundWonShowScenario { get; init; }

    public required ScenarioBase RoundWonHideScenario { get; init; }

    private bool IsRoundWonShown => RoundWonPopup.Active;

    private bool IsOverlayOpen => _gameplayInfoOpen || _patternRewardsOpen;

    public void OnGameplayInfoClicked()
    {
        if (!IsLivePopup || IsOverlayOpen || OpenInfoPopupScenario == null)
            return;
        _gameplayInfoOpen = true;
        TellClicked(Page, _popupData.ImpressionSource, MergeChainLiveOpConst.Buttons.Info);
        OpenInfoPopupScenario.ExecuteSafe();
        SignalBus.Get<MiniGamePopupShownSignal>().Invoke(_popupData.Id, new(MergeChainLiveOpConst.Popups.InfoPopup, MergeChainLiveOpConst.Reason.InfoClicked));
    }

    /// <summary>Of both overlays. The button of the prizes hides them itself.</summary>
    public void OnInfoButtonCloseClicked()
    {
        if (!IsLivePopup || !IsOverlayOpen)
            return;
        if (_patternRewardsOpen)
        {
            SignalBus.Get<MiniGamePopupClickedSignal>().Invoke(_popupData.Id, new(
                PaytablePage, PaytableClicked, MergeChainLiveOpConst.Buttons.TapToContinue, _patternRewardsStage - 1, _patternRewardsSnapshot, _patternRewardsStage));
        }
        else
        {
            CloseInfoPopupScenario.ExecuteSafe();
            TellClicked(MergeChainLiveOpConst.Popups.InfoPopup, MergeChainLiveOpConst.Reason.InfoClicked, MergeChainLiveOpConst.Buttons.TapToContinue);
        }

        ReportOverlayClosed(MergeChainLiveOpConst.Buttons.TapToContinue);
    }

    public void OnRoundWonContinueClicked()
    {
        if (!_roundWonCanContinue || _roundWon is not { } won)
            return;
        (_roundWonCanContinue, _roundWonClicked) = (false, true);
        Game!.Analytics.WithEventData(MiniGameConst.ClickedPopupEventName, won.Analytics, () => SignalBus.Get<MiniGamePopupClickedSignal>().Invoke(
            _popupData.Id, new(won.Page, won.Source, MergeChainLiveOpConst.Buttons.TapToContinue, won.Stage - 1, won.Rewards, won.Stage)));
        _roundWonContinue?.TrySetResult();
    }

    /// <summary>Presents a full card until the player goes on to the next one, which is laid out meanwhile.</summary>
    public async Task ShowRoundWon(BingoBoardLevelConfigData level, CancellationToken token)
    {
        if (!_viewInitialized || token.IsCancellationRequested)
            return;
        Engine.SetEngineActive(false);
        (_roundWonContinue, _roundWonCanContinue, _roundWonClicked) = (new(), false, false);
        var (page, source) = IsCompleted ? (MiniGameConst.EventCompleted, MergeChainLiveOpConst.Reason.IterationCompleted) : ("level_completed", MiniGameConst.MilestoneCompleted);
        var stage = UpperGrid.DisplayedStage > 0 ? UpperGrid.DisplayedStage : Card.GetStageNumber(level);
        var won = _roundWon = new(page, source, stage, level.BoardRewards, Game!.Analytics.LastCompletedBoardAnalytics);
        try
        {
            RoundWonPopup.Active = true;
            Game.Analytics.WithEventData(MiniGameConst.SpecialEventDisplayedEventName, won.Analytics, () => SignalBus.Get<MiniGamePopupShownSignal>().Invoke(_popupData.Id, new(page, source)));
            RoundWonStageText.SetFormatted("bingoboard_stage_win_header", "STAGE {0}", $"{stage}");
            RoundWonRewards.SetRewards(won.Rewards);
            await Play(RoundWonShowScenario, token);
            UpperGrid.PrepareNextBoard(level);
            _roundWonCanContinue = true;
            await _roundWonContinue.Task.WaitAsync(token);
            _roundWonCanContinue = false;
            await Play(RoundWonHideScenario, token);
        }
        finally
        {
            EndRoundWon(won);
        }

        if (IsLivePopup && !token.IsCancellationRequested)
            RefreshMatchingCells();
    }

    private static Task Play(ScenarioBase scenario, CancellationToken token)
    {
        scenario.RestoreCancelToken();
        return scenario.ExecuteCommandsSafe().WaitAsync(token);
    }

    private void EndRoundWon(RoundWon won)
    {
        var button = _roundWonClicked ? MergeChainLiveOpConst.Buttons.TapToContinue : MergeChainLiveOpConst.Buttons.Close;
        Game!.Analytics.WithEventData(MiniGameConst.ClosedPopupEventName, won.Analytics, () => TellClosed(won.Page, won.Source, button));
        (_roundWonCanContinue, _roundWonContinue, _roundWon) = (false, null, null);
        HideRoundWon();
        if (IsLivePopup && !IsCompleted)
            Engine.SetEngineActive(true);
    }

    private void HideRoundWon()
    {
        RoundWonShowScenario.CancelExecutionSafe();
        RoundWonHideScenario.CancelExecutionSafe();
        RoundWonRewards.SetRewards(null);
        RoundWonPopup.Active = false;
    }

    private void OnPatternRewardsClicked()
    {
        if (!IsLivePopup || IsOverlayOpen || IsRoundWonShown || ShowPatternRewardsGuideScenario == null)
            return;
        var level = UpperGrid.DisplayedLevel ?? Card.CurrentLevel;
        _patternRewardsStage = UpperGrid.DisplayedStage > 0 ? UpperGrid.DisplayedStage : Card.CurrentStage;
        PatternRewardsTitleText.SetFormatted("bingoboard_paytable_title", "STAGE {0} REWARDS", _patternRewardsStage);
        PatternRewardsStageText.SetFormatted("bingoboard_stage_label", "STAGE {0}/{1}", _patternRewardsStage, Game!.Config.Levels.Count);
        GenericRewardsData?[] prizes = [level.Cells.FirstOrDefault()?.Rewards, level.RowColumnRewards, level.DiagonalRewards, level.BoardRewards];
        _patternRewardsSnapshot = new(RewardsUtil.AggregateRewards(RewardsUtil.ExtractGenericRewardData(prizes)));
        RewardsHolderView?[] rows = [CellPatternRewards, RowColumnPatternRewards, DiagonalPatternRewards, BoardPatternRewards];
        foreach (var (row, prize) in rows.Zip(prizes))
            row?.SetRewards(prize);

        _patternRewardsOpen = true;
        TellClicked(Page, _popupData.ImpressionSource, PaytableClicked);
        ShowPatternRewardsGuideScenario.ExecuteSafe();
        Game.Analytics.Report(MiniGameConst.SpecialEventDisplayedEventName, new()
        {
            ["page_name"] = PaytablePage, ["source"] = PaytableClicked, ["impression_source"] = PaytableClicked, ["current_milestone"] = _patternRewardsStage,
        }, _patternRewardsSnapshot);
    }

    private void ReportOverlayClosed(string button)
    {
        if (!IsOverlayOpen)
            return;
        var (page, source) = _patternRewardsOpen ? (PaytablePage, PaytableClicked) : (MergeChainLiveOpConst.Popups.InfoPopup, MergeChainLiveOpConst.Reason.InfoClicked);
        (_gameplayInfoOpen, _patternRewardsOpen, _patternRewardsSnapshot) = (false, false, null);
        TellClosed(page, source, button);
    }

    private void CloseOverlays()
    {
        (_gameplayInfoOpen, _patternRewardsOpen, _patternRewardsSnapshot, _roundWonCanContinue) = (false, false, null, false);
        foreach (var row in (RewardsHolderView?[])[CellPatternRewards, RowColumnPatternRewards, DiagonalPatternRewards, BoardPatternRewards])
            row?.SetRewards(null);
        _roundWonContinue?.TrySetCanceled();
        HideRoundWon();
    }

    private sealed record RoundWon(string Page, string Source, int Stage, GenericRewardsData? Rewards, IReadOnlyDictionary<string, object?>? Analytics);
}
