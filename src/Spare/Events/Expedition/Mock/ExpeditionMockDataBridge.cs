/*
 * Answers from the shared ExpeditionMockData, with tasks that are already finished, so awaiting
 * them never waits. The player's data model chooses the chapter, and its id has to be one for
 * which the mock has a text. Asking for progress records nothing: the completed interactions go
 * out as they stand.
 */
using Oravine.Game.Base.Network;
using Oravine.Game.Events.Expedition.Network;
using Oravine.Game.Events.Expedition.Progress;

namespace Oravine.Game.Events.Expedition.Mock;

/// <summary>Answers the expedition's questions out of the <see cref="ExpeditionMockData"/>. Bind it in the place of the real bridge to use it.</summary>
public sealed class ExpeditionMockDataBridge(ITimeProvider timeProvider, IExpeditionPlayerDataModel playerDataModel) : IExpeditionDataBridge
{
    private readonly ExpeditionMockData _data = ExpeditionMockData.Instance;

    public Task<NonLinearExpeditionStateResponseData> GetResponseDataState() => Task.FromResult<NonLinearExpeditionStateResponseData>(new()
    {
        ChaptersInfo = _data.ExpeditionChaptersConfigs,
        CompletedInteractions = _data.CompletedInteractions,
        FallbackCurrentInteractionId = _data.CurrentInteractionId,
        AccumulationBarsId = _data.AccumulationBarsId,
        CurrentChapterInfo = _data.GetChapterConfigDataMock(playerDataModel.CurrentChapterId),
    });

    public Task<NonLinearExpeditionProgressResponseData> GetAfterInteractionProgress(string interactionID, string chapterId)
    {
        // Parsed again for this call, so the interaction found below is not shared with earlier
        // answers.
        var chapter = _data.GetChapterConfigDataMock(playerDataModel.CurrentChapterId);
        // An unknown interaction gets an empty response. The remaining time turns milliseconds
        // into seconds, so 90,000 left gives 90, and it is negative once the end has passed.
        return Task.FromResult<NonLinearExpeditionProgressResponseData>(chapter.Interactions!.Find(listed => listed.InteractionId == interactionID) is not { } interaction ? new() : new()
        {
            GenericRewardsIdsToCollectImmediately = [.. interaction.Rewards!.Rewards.Select(reward => reward.Name!)],
            RemainingSeconds = (_data.ExpeditionLiveOpData.EndDate - timeProvider.ServerTimeInMilliseconds) / 1000,
            CompletedInteractions = _data.CompletedInteractions,
        });
    }
}
