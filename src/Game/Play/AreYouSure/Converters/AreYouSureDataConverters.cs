/*
 * Holds flows built on the shared converter: full space, lost time, a bomb and leaving the level.
 * The first three show a strip, then an offer, then what giving up would cost, and fail the level
 * when all is declined. Quitting has no strip and no offer, and its two actions are turned round:
 * the main button leaves and declining continues.
 */
using static Oravine.Game.Play.AreYouSure.AreYouSureContentType;

namespace Oravine.Game.Play.AreYouSure.Converters;

internal sealed class OutOfSpaceAreYouSureDataConverter(AreYouSureContext context) : AreYouSureDataConverterBase(context)
{
    protected override AreYouSureReason Reason => AreYouSureReason.OutOfSpace;

    public override AreYouSureViewData GetViewData()
    {
        AddStripComponent(new("ays_out_of_space_strip", "Out of Space!"));
        AddReviveOffer(OutOfSpace, new("vi_out_of_space_header", "Out of Space!"), AreYouSureConst.PlayOnButton, new OutOfSpaceContentTypeData(GameState, ReviveSeconds));
        // The answer can be ignored: with nothing to lose the flow is just the strip and the
        // offer, and declining the offer ends it.
        TryAddLossStep(OutOfSpaceAchievement, DailyPuzzleLoseLife, OutOfSpaceLoseLife, AreYouSureConst.PlayOnButton);
        return BuildFailFlow(AreYouSureActions.OutOfSpacePlayOn, AreYouSureActions.OutOfSpaceAdsShown);
    }
}

internal sealed class OutOfTimeAreYouSureDataConverter(AreYouSureContext context) : AreYouSureDataConverterBase(context)
{
    /// <summary>
    /// Shared by the offer and the loss step, so that the button reads the same on both.
    /// </summary>
    private static readonly Wording MoreTime = new("ays_out_of_time_button", "More Time <sprite=0> {0}");

    protected override AreYouSureReason Reason => AreYouSureReason.OutOfTime;

    public override AreYouSureViewData GetViewData()
    {
        AddStripComponent(new("ays_out_of_time_header", "Out of Time!"));
        AddReviveOffer(OutOfTime, AreYouSureConst.Header, MoreTime, new OutOfTimeContentTypeData(GameState, ReviveSeconds));
        TryAddLossStep(OutOfTimeAchievement, DailyPuzzleLoseLife, OutOfTimeLoseLife, MoreTime);
        return BuildFailFlow(AreYouSureActions.OutOfTimePlayOn, AreYouSureActions.OutOfTimeAdsShown);
    }
}

/// <summary>A bomb is priced and mended like a full holder; only analytics tell them apart.</summary>
internal sealed class HoleBombAreYouSureDataConverter(AreYouSureContext context) : AreYouSureDataConverterBase(context)
{
    protected override AreYouSureReason Reason => AreYouSureReason.OutOfSpace;

    public override AreYouSureViewData GetViewData()
    {
        // Set after the wrapper was made with OutOfSpace, so the events name a bomb while its
        // ReviveCost stays the continue price.
        AnalyticsDataWrapper.Reason = AreYouSureReason.Bomb;
        AddStripComponent(new("bomb_exploded_banner", "Kaboom!"));
        return ReviveService.UseFreeBomb() ? OfferForFree() : OfferForCoins();
    }

    private AreYouSureViewData OfferForFree()
    {
        var free = new Wording("bomb_exploded_button_free", "Free!");
        // The free offer has no content, banner or view of the board. The video button is off here
        // and in the loss step, as the main button already costs nothing.
        AddPopupComponents(HoleBombFree, new("bomb_exploded_header", "Continue?"), free, null, isOffer: false, shouldShowAdButton: false);
        TryAddLossStep(HoleBombAchievement, DailyPuzzleLoseLife, HoleBombLoseLife, free, shouldShowAdButton: false);
        return BuildFailFlow(AreYouSureActions.FreeOutOfSpace, AreYouSureActions.OutOfSpaceAdsShown);
    }

    private AreYouSureViewData OfferForCoins()
    {
        // One reading of the rewards serves three places: the analytics, the panel and RewardsData
        // below, from which AreYouSureService pays them out when the revive signal comes.
        var rewards = AnalyticsDataWrapper.AvailableReviveRewards = GetAvailableReviveRewards();
        var content = rewards is { Rewards.Count: > 0 } ? new AreYouSureRewardsContentViewData(rewards) : null;
        // Null and an empty list are treated alike: the panel falls back to the plain bomb, so it
        // never shows an empty row of rewards.
        AddPopupComponents(content == null ? HoleBomb : HoleBombReviveReward, AreYouSureConst.Header, AreYouSureConst.PlayOnButton, content, isOffer: true);
        TryAddLossStep(HoleBombAchievement, DailyPuzzleLoseLife, HoleBombLoseLife, AreYouSureConst.PlayOnButton);
        return BuildFailFlow(AreYouSureActions.OutOfSpacePlayOn, AreYouSureActions.OutOfSpaceAdsShown) with { RewardsData = rewards };
    }
}

internal sealed class QuitAreYouSureDataConverter(AreYouSureContext context) : AreYouSureDataConverterBase(context)
{
    protected override AreYouSureReason Reason => AreYouSureReason.Quit;

    public override AreYouSureViewData GetViewData()
    {
        var quit = new Wording("ays_quit_button", "Quit");
        // Exactly one step results: the loss when there is one, or else the general question.
        if (!TryAddLossStep(QuitAchievement, QuitDailyPuzzle, QuitLoseLife, quit))
            AddPopupComponents(QuitGeneral, AreYouSureConst.Header, quit, null, isOffer: false);
        // The wrapper was made with the price of playing on. Leaving costs nothing, so the events
        // tell 0; this must come before the wrapper is handed over with the view data.
        AnalyticsDataWrapper.ReviveCost = 0;
        // Declining the step means staying, so the end of the sequence continues the level instead
        // of failing it. No video is shown in this flow, hence the null.
        return new(Steps, AnalyticsDataWrapper, AreYouSureActions.QuitLevel, AreYouSureActions.Continue, null);
    }
}
