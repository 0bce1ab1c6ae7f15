using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;
using static Oravine.Game.Play.Levels.Expert.ExpertLevelConst;

namespace Oravine.Game.Play.Levels.Expert;

/// <summary>Reports the lesson, the info pop-up, the preview and the fallback of expert levels.</summary>
public sealed class ExpertLevelsAnalyticsService(
    ILevelDifficultyService difficulty,
    IExpertLevelsService expertLevels,
    ILevelStateService levelState,
    ExpertLevelsTutorialFlowService tutorial,
    IAnalyticsWrapperSender sender,
    IAnalyticsEventDecorator decorator) : AnalyticsServiceBase(sender, decorator), IListener
{
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<ExpertLevelFallbackTriggeredSignal>(), TrackFallbackTriggered)
        .On(SignalBus.Get<ExpertLevelPreLevelScreenOpenedSignal>(), OnPreLevelScreenOpened)
        .On(SignalBus.Get<LobbyTutorialDisplayedSignal>(), OnTutorialDisplayed)
        .On(SignalBus.Get<ExpertLevelInfoButtonClickedSignal>(), _ => OnInfoButtonClicked())
        .On<ExpertLevelFTUESavedSignal>(OnFTUESaved)
        .On(SignalBus.Get<TutorialStepStartedAnalyticSignal>(), OnTutorialStepStarted);

    public void TrackExpertLevelStarted(int levelIndex, int attemptNumber) => CreateAttemptEvent("expert_level_started", levelIndex, attemptNumber)
        .AddParam("remaining", expertLevels.GetRemainingAttempts(levelIndex))
        .AddParam("is_last_try", attemptNumber == MaxAttempts)
        .Send();

    public void TrackExpertLevelWin(int levelIndex, int attemptNumber, int rewardCoins) =>
        CreateAttemptEvent("expert_level_win", levelIndex, attemptNumber).AddParam("reward", rewardCoins).Send();

    public void TrackExpertLevelFail(int levelIndex, int attemptNumber, bool triggeredFallback) =>
        CreateAttemptEvent("expert_level_fail", levelIndex, attemptNumber).AddParam("fallback", triggeredFallback).Send();

    private string FallbackTag(int levelIndex) => difficulty.GetFallbackLevelDifficulty(levelIndex).ToAnalyticsTag();

    private void OnTutorialDisplayed(string tutorialId)
    {
        if (tutorialId == TutorialId)
            TrackWholeStep("expert_level_banner_impression");
    }

    private void OnInfoButtonClicked()
    {
        if (!tutorial.IsTutorialActive(TutorialId))
        {
            TrackInfoScreenImpression("info_button", step: null);
            return;
        }

        TrackWholeStep("expert_level_info_button_click");
        TrackInfoScreenImpression("ftue", step: 1);
    }

    private void OnTutorialStepStarted(string tutorialId, string description, string source)
    {
        if (tutorialId == TutorialId && description == InfoCloseStepKey)
            TrackInfoScreenImpression("ftue", step: 2);
    }

    private void OnFTUESaved()
    {
        TrackWholeStep("expert_level_info_screen_impression");
        TrackStep("ftue_step_completed", "expert_level_ftue_completed");
    }

    private void OnPreLevelScreenOpened(int levelIndex)
    {
        var isFallback = expertLevels.HasTriggeredFallback(levelIndex);
        CreateEvent("level_preview_rendered")
            .AddParam("level", levelIndex + 1)
            .AddParam("level_tag", isFallback ? FallbackTag(levelIndex) : "expert")
            .AddParam("attempt_num", isFallback ? null : expertLevels.GetCurrentAttemptNumber() + 1)
            .AddParam("is_fallback", isFallback ? 1 : 0)
            .Send();
    }

    private void TrackFallbackTriggered(int levelIndex)
    {
        var boards = (Find(levelIndex, inLeague: false) ?? Find(levelIndex, inLeague: true))?.UniqTileBoardModels ?? [];
        CreateEvent("expert_level_fallback_triggered")
            .AddParam("level_index", levelIndex)
            .AddParam("expert_level_id", boards.Find(board => board.IsExpertLevel)?.LevelId)
            .AddParam("fallback_level_id", boards.Find(board => !board.IsExpertLevel)?.LevelId)
            .AddParam("fallback_level_tag", FallbackTag(levelIndex))
            .AddParam("reason", "all_attempts_failed")
            .AddParam("progression", ProgressionOf(levelIndex))
            .Send();
    }

    private void TrackWholeStep(string step)
    {
        TrackStep("ftue_step_impression", step);
        TrackStep("ftue_step_completed", step);
    }

    private void TrackStep(string name, string step) =>
        CreateEvent(name).AddParam("name", step).AddParam("attempt_num", expertLevels.GetCurrentAttemptNumber()).Send();

    private void TrackInfoScreenImpression(string source, int? step) => CreateEvent("expert_level_info_impression")
        .AddParam("impression_source", source)
        .AddParam("attempt_num", expertLevels.GetCurrentAttemptNumber())
        .AddParamIfNotNull("step", step)
        .Send();

    private IAnalyticsEvent CreateAttemptEvent(string name, int levelIndex, int attemptNumber) =>
        CreateEvent(name).AddParam("level", levelIndex).AddParam("progression", ProgressionOf(levelIndex)).AddParam("attempt", attemptNumber);

    private LevelConfig? Find(int levelIndex, bool inLeague) => levelState.LevelStateData?.GetCurrentLevelConfig(levelIndex, inLeague);

    private string ProgressionOf(int levelIndex) => Find(levelIndex, inLeague: true) != null ? "EGT" : "Main";
}
