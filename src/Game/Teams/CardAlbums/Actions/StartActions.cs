/*
 * Introduces an album to the player in three actions: the unlock message, the start message and
 * the starter packs. Each first checks its stored mark and the token, and returns without showing
 * anything if the mark is set or the token is cancelled. The marks in TutorialService link them:
 * the unlock message also sets the start mark, so that the same event is not announced twice. The
 * two message actions set their marks after a successful show, while the pack action sets its mark
 * with the grant, before its pop-up.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Teams.CardAlbums.Actions;

/// <summary>Tells a player of albums for the first time.</summary>
public sealed class CardsUnlockedPopupAction(IAsset? popupAsset, string eventTypeSubTypeName, string eventId, CancellationToken token, int priority)
    : AlbumPopupAction(priority)
{
    private const int TutorialStep = 1;
    private const string TutorialStepName = "album_unlocked";

    public override bool ShouldBlockFlow => true;

    protected override async Task RunAsync()
    {
        if (TutorialService.IsFeatureUnlockPopupShown(eventTypeSubTypeName) || token.IsCancellationRequested)
            return;
        // A pop-up that could not be shown leaves both marks unset, so a later action can try
        // again.
        if (await Show(popupAsset, new CardsSpecialEventPopupViewData(null, SourceFor(eventTypeSubTypeName)), token) is not { } popup)
            return;

        TutorialService.SetFeatureUnlockPopupShown(eventTypeSubTypeName, true);
        // This message stands in for the start message of the same event: CardsEventStartAction
        // finds the mark and returns.
        TutorialService.SetEventStartPopupShown(eventId, true);
        await popup.WhenClosed();
        // Reported after closing, and only while the tutorial is active for this feature.
        ReportTutorialStep(eventTypeSubTypeName, TutorialStep, TutorialStepName);
    }
}

/// <summary>Announces a new album, or a further round of one, with what its prize holds.</summary>
public sealed class CardsEventStartAction(
    string eventId, IAsset? reCompletePopup, IAsset? startPopup, GenericRewardsData? genericRewardsData, int iteration, CancellationToken token, int priority)
    : AlbumPopupAction(priority)
{
    /// <summary>
    /// Takes the round from the album's SubEventIndex and the prize from its GrandPrize, so that
    /// callers build the action from the same values.
    /// </summary>
    public static CardsEventStartAction Of(CardsLiveOpData album, Func<string, IAsset?> asset, CancellationToken token, int priority) => new(
        album.EventId, asset(CardsLiveOpConst.ReCompletePopup), asset(CardsLiveOpConst.StartPopup), album.Config.GrandPrize, album.SubEventIndex, token, priority);

    protected override async Task RunAsync()
    {
        // A prize without chest items ends the action too. The mark stays unset then, so the start
        // can still be announced later.
        if (TutorialService.IsEventStartPopupShown(eventId) || token.IsCancellationRequested || CardsDataUtility.GetChestItems(genericRewardsData) is not { } prize)
            return;

        // Round 1 uses the start pop-up; round 2 and later use the one for completing the album
        // again.
        if (await Show(iteration > 1 ? reCompletePopup : startPopup, new CardsEventStartPopupViewData(iteration, new(prize, "")), token) is not { } popup)
        {
            LogError($"[{GetType().Name}] Error while trying to show cards start event popup, iteration: {iteration}");
            return;
        }

        // Set before the wait for closing: the announcement counts as made once it is on screen,
        // even if the game closes before the player dismisses it.
        TutorialService.SetEventStartPopupShown(eventId, true);
        await popup.WhenClosed();
    }
}

/// <summary>Grants an album's starter packs once, shows them and opens them.</summary>
public sealed class CardsSeasonalPackPopupAction(IAsset popupAsset, CardsLiveOpData data, CancellationToken token, int priority) : AlbumPopupAction(priority)
{
    private const int TutorialStep = 2;
    private const string TutorialStepName = "first_pack";

    private IGenericRewardsDataFlowHandler _rewardsFlow = null!;

    public override bool ShouldBlockFlow => true;

    [Inject]
    public void InjectRewards(IGenericRewardsDataFlowHandler rewardsFlow) => _rewardsFlow = rewardsFlow;

    protected override async Task RunAsync()
    {
        if (TutorialService.IsSeasonalPackGranted(data.EventId) || token.IsCancellationRequested || data.Config.SeasonStartPacks is not { } packs)
            return;

        // The packs are queued and marked before the pop-up is tried. If the show fails, the
        // return below skips only the tutorial step and the claim; the grant stays.
        var payload = QueueSeasonalPack(packs);
        if (await Show(popupAsset, new CardsSpecialEventPopupViewData(packs, SourceFor(data.FeatureName)), token) is not { } popup)
        {
            Logger?.Error("Error while trying to show starter pack popup view");
            return;
        }

        await popup.WhenClosed();
        ReportTutorialStep(data.FeatureName, TutorialStep, TutorialStepName);
        // Plays the claim with the payload that was queued, so that grant and claim carry the same
        // details.
        await _rewardsFlow.PlayRewardsClaim(packs.Rewards, payload);
    }

    // The mark goes with the grant: a pop-up that fails must not bring the packs again.
    private InventoryUpdatePayload QueueSeasonalPack(GenericRewardsData packs)
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.SeasonalAlbumEventStarted);
        payload.AddExtraInfo("event_id", data.EventId);
        payload.AddExtraInfo("parent_event_id", data.ParentEventId);
        payload.AddExtraInfo("configuration_name", data.Analytics.ConfigurationName);
        payload.AddExtraInfo("source", "starter_pack");
        _rewardsFlow.QueueRewards(packs.Rewards, payload);
        // Keyed by event id, so an album with another event id grants its own packs.
        TutorialService.SetSeasonalPackGranted(data.EventId, true);
        return payload;
    }
}
