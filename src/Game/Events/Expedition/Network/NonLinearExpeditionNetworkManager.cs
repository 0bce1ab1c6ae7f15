/*
 * Sends the requests of a run and passes their answers on to the models. State answers, from
 * entering or from changing the chapter, are validated and applied in one go by
 * TryApplyStateResponseData. Play answers take two steps: MakeInteraction stores the answer and
 * judges it, and ApplyLastPlayResponseData later moves the models on, so the caller decides when
 * the progress shows. The stored answer is the state these two share, and a new interaction
 * replaces it.
 */
using System.Globalization;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Reports;

namespace Oravine.Game.Events.Expedition.Network;

/// <summary>The requests of a run. Nothing is taken from an answer that is not sound.</summary>
public interface IExpeditionNetworkManager
{
    /// <summary>Fetches where the player stands.</summary>
    Task<bool> UpdateGameData(bool isExpeditionEnter);

    /// <summary>Pays for an interaction and does it; false when it was refused. The models change only with <see cref="ApplyLastPlayResponseData"/>.</summary>
    Task<bool> MakeInteraction(string interactionId);

    void ApplyLastPlayResponseData();

    Task ExitRequest();

    Task<ExpeditionExitResponseData?> ExitRequestWithResponseData();
}

/// <summary>
/// Adds what only chapters with forks need: one interaction may complete several, and the chapter
/// can be changed.
/// </summary>
public interface INonLinearExpeditionNetworkManager : IExpeditionNetworkManager
{
    /// <summary>What the last interaction has completed; empty when it was refused.</summary>
    IReadOnlyList<string> LastAcceptedInteractions { get; }

    Task<bool> ChangeChapter(string chapterId);
}

public sealed class NonLinearExpeditionNetworkManager(
    IExpeditionLogger logger, IExpeditionEventModel eventModel, IExpeditionExternalModel externalModel, INonLinearExpeditionInfoModel infoModel,
    INonLinearExpeditionRewardsModel rewardsModel, INonLinearExpeditionInventoryManager inventory, IMinigameNetwork transport,
    ICommonResponsesService commonResponses, IProgressBarService progressBars, INonLinearExpeditionCheatsManager cheats)
    : INonLinearExpeditionNetworkManager
{
    /// <summary>
    /// In these addresses {0} is the user id and {1} the event id, filled in that order by
    /// GetFormattedRequestUrl.
    /// </summary>
    private const string GetGameUrl = "api/v2/pickinggame/users/{0}/{1}/state";
    private const string PlayUrl = "api/v2/pickinggame/users/{0}/{1}/progress";
    private const string ExitUrl = "api/v2/pickinggame/users/{0}/{1}/exit-game";
    private const string ChangeChapterUrl = "api/v2/pickinggame/users/{0}/{1}/change-chapter";

    private readonly NonLinearExpeditionStateResponseDataValidator _stateValidator = new(logger);
    private readonly NonLinearExpeditionProgressResponseDataValidator _progressValidator = new(logger);
    /// <summary>
    /// Kept after it has been applied, so LastAcceptedInteractions can still be read; the next
    /// MakeInteraction drops it.
    /// </summary>
    private NonLinearExpeditionProgressResponseData? _lastPlayResponse;

    /// <summary>
    /// The validator refuses an answer that is null or has no completed ids, and in just those
    /// cases this list is empty.
    /// </summary>
    public IReadOnlyList<string> LastAcceptedInteractions => _lastPlayResponse?.CompletedInteractions ?? [];

    public async Task<bool> ChangeChapter(string chapterId) => TryApplyStateResponseData(
        await transport.SendFeatureRequestWithParams<NonLinearExpeditionStateResponseData>(
            GetFormattedRequestUrl(ChangeChapterUrl),
            new Dictionary<string, string> { ["chapterId"] = chapterId },
            $"Error occurred while sending request to change chapter to: {chapterId}"));

    public async Task<bool> UpdateGameData(bool isExpeditionEnter) =>
        TryApplyStateResponseData(await transport.SendStateRequest<NonLinearExpeditionStateResponseData>(GetFormattedRequestUrl(GetGameUrl)));

    public async Task<bool> MakeInteraction(string interactionId)
    {
        // An earlier answer must not be taken for this one if the request fails.
        _lastPlayResponse = null;
        var fields = new Dictionary<string, string> { ["interactionId"] = interactionId, ["chapterId"] = infoModel.CurrentChapter?.ChapterId ?? "" };
        // With the cheat on, nothing is sent: the made-up answer completes the asked-for
        // interaction alone, and its other fields keep their defaults.
        _lastPlayResponse = cheats.IgnoreProgressRequest
            ? new() { CompletedInteractions = [interactionId] }
            : await transport.Pick<NonLinearExpeditionProgressResponseData>(GetFormattedRequestUrl(PlayUrl), fields);

        commonResponses.Apply(_lastPlayResponse);
        // The bar is read after the common responses have been applied and before the verdict, so
        // IsFullProgressComplete can change here, ahead of ApplyLastPlayResponseData.
        UpdateStageProgress();
        return _progressValidator.IsValid(_lastPlayResponse, infoModel);
    }

    /// <summary>
    /// Call it only after MakeInteraction has returned true: a missing answer is passed over here,
    /// but the validator is not asked again. A second call would apply the same answer once more.
    /// </summary>
    public void ApplyLastPlayResponseData()
    {
        if (_lastPlayResponse is not { } response)
            return;

        infoModel.UpdateWithProgressData(response);
        eventModel.UpdateEndTime(response.RemainingSeconds);
        rewardsModel.UpdateGenericRewardsIdsToCollectImmediately(response.GenericRewardsIdsToCollectImmediately);
    }

    /// <summary>
    /// Leaves the answer unread, so common responses it carries are not applied;
    /// ExitRequestWithResponseData applies them.
    /// </summary>
    public Task ExitRequest() => transport.ExitGame<ExpeditionExitResponseData>(GetFormattedRequestUrl(ExitUrl));

    public async Task<ExpeditionExitResponseData?> ExitRequestWithResponseData()
    {
        var response = await transport.ExitGame<ExpeditionExitResponseData>(GetFormattedRequestUrl(ExitUrl));
        commonResponses.Apply(response);
        return response;
    }

    /// <summary>
    /// Validation comes first, so a refused answer leaves the models as they were and the earlier
    /// chapter stays in play.
    /// </summary>
    private bool TryApplyStateResponseData(NonLinearExpeditionStateResponseData? data)
    {
        if (!_stateValidator.IsValid(data))
            return false;

        commonResponses.Apply(data);
        // Must come before UpdateStageProgress, which finds the bar by this id; otherwise the bar
        // of the earlier state would be read.
        externalModel.UpdateProgressBarId(data!.AccumulationBarsId);
        infoModel.UpdateStateData(data);
        inventory.InitInventory(data.RemainingSeconds, ExpeditionUtil.GetChapterDynamicCurrencies(data.CurrentChapterInfo!.Interactions!));
        eventModel.UpdateEndTime(data.RemainingSeconds);
        UpdateStageProgress();
        return true;
    }

    /// <summary>
    /// When no bar is found, the info model keeps its earlier flag.
    /// </summary>
    private void UpdateStageProgress() => infoModel.UpdateStageProgress(progressBars.GetProgressBarDataByID(externalModel.ProgressBarId));

    private string GetFormattedRequestUrl(string format) =>
        string.Format(CultureInfo.InvariantCulture, format, externalModel.UserID, eventModel.EventId);
}
