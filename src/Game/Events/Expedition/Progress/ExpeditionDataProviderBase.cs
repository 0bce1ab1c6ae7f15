/*
 * Joins the event's live-op data and the player's progress into one set of answers for the running
 * event. Initialize hands over both, and OnDataUpdated later swaps the live-op half alone. The
 * event and position properties read through to these two objects at each call, so a swap shows at
 * once. Listen hooks the chapter signal, which keeps the announced chapter and points the mediator
 * at its achievements.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Utilities;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.Progress;

/// <summary>Knows the running event, the player's progress in it and the chapter that is played. There is nothing to ask before the first event.</summary>
public abstract class ExpeditionDataProviderBase(
    IExpeditionProgressBarDataHandler progressBarDataHandler, IExpeditionMediatorController mediator, ITtlCalculator ttlCalculator)
    : IExpeditionDataProviderBase, IListener
{
    public string EventId => LiveOpData.EventId;

    public string EventType => LiveOpData.EventType;

    public string EventSubType => LiveOpData.EventSubType;

    /// <summary>
    /// Follows the player's position, while CurrentChapterData follows the signal; during a chapter
    /// change the two can differ.
    /// </summary>
    public string CurrentChapterId => PlayerDataModel.CurrentChapterId;

    public long EventEndTime => LiveOpData.EndDate;

    public long EventDataTtl => ttlCalculator.GetTimeWithTtl(LiveOpData.EndDate, "expedition_ttl_extra_days", 14);

    public string CurrentStageId => PlayerDataModel.CurrentStageId;

    public string CurrentInteractionId => PlayerDataModel.CurrentInteractionId;

    public string ExpeditionCurrencyName => LiveOpData.Config.Settings.CurrencyName;

    /// <summary>
    /// Null until Initialize has run, so reading EventId or a similar property earlier throws.
    /// </summary>
    protected ExpeditionLiveOpData LiveOpData { get; private set; } = null!;

    protected IExpeditionPlayerDataModel PlayerDataModel { get; private set; } = null!;

    /// <summary>The chapter that was announced last.</summary>
    protected NonLinearCurrentChapterData CurrentChapterData { get; private set; } = null!;

    protected IExpeditionProgressBarDataHandler ProgressBarDataHandler => progressBarDataHandler;

    public void Initialize(ExpeditionLiveOpData liveOpData, IExpeditionPlayerDataModel playerDataModel) =>
        (LiveOpData, PlayerDataModel) = (liveOpData, playerDataModel);

    public void OnDataUpdated(ExpeditionLiveOpData liveOpData) => LiveOpData = liveOpData;

    /// <summary>
    /// A chapter that isn't found and one without an achievement id both give false here, and the
    /// mediator isn't asked.
    /// </summary>
    public bool HasUnclaimedAchRewards() =>
        GetChapterAchievementsInstanceId(CurrentChapterId) is { Length: > 0 } id && !mediator.IsAllRewardsCollected(id);

    public string? GetChapterAchievementsInstanceId(string chapterId) =>
        LiveOpData.Config.Chapters.Find(chapter => chapter.ChapterId == chapterId)?.AchievementId;

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<ChapterDataUpdatedSignal>(), UpdateChapterData);

    private void UpdateChapterData(NonLinearCurrentChapterData chapterData)
    {
        CurrentChapterData = chapterData;
        // The id is looked up in LiveOpData, so Initialize must come before the first chapter
        // signal.
        mediator.SetCurrentAchMissionId(GetChapterAchievementsInstanceId(chapterData.Id!));
    }
}
