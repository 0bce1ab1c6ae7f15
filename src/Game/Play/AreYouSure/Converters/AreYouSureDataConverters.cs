using static Oravine.Game.Play.AreYouSure.AreYouSureContentType;

namespace Oravine.Game.Play.AreYouSure.Converters;

internal sealed class OutOfSpaceAreYouSureDataConverter(AreYouSureContext context) : AreYouSureDataConverterBase(context, AreYouSureReason.OutOfSpace)
{
    public override AreYouSureViewData GetViewData()
    {
        AddStripComponent(new("ays_out_of_space_strip", "Out of Space!"));
        AddReviveOffer(OutOfSpace, new("vi_out_of_space_header", "Out of Space!"), AreYouSureConst.PlayOnButton);
        TryAddLossStep(OutOfSpaceAchievement, DailyPuzzleLoseLife, OutOfSpaceLoseLife, AreYouSureConst.PlayOnButton);
        return BuildFailFlow();
    }
}

internal sealed class OutOfTimeAreYouSureDataConverter(AreYouSureContext context) : AreYouSureDataConverterBase(context, AreYouSureReason.OutOfTime)
{
    private static readonly Wording MoreTime = new("ays_out_of_time_button", "More Time <sprite=0> {0}");

    public override AreYouSureViewData GetViewData()
    {
        AddStripComponent(new("ays_out_of_time_header", "Out of Time!"));
        AddReviveOffer(OutOfTime, AreYouSureConst.Header, MoreTime);
        TryAddLossStep(OutOfTimeAchievement, DailyPuzzleLoseLife, OutOfTimeLoseLife, MoreTime);
        return BuildFailFlow();
    }
}

/// <summary>A bomb is priced and mended like a full holder; only analytics tell them apart.</summary>
internal sealed class HoleBombAreYouSureDataConverter(AreYouSureContext context) : AreYouSureDataConverterBase(context, AreYouSureReason.OutOfSpace)
{
    public override AreYouSureViewData GetViewData()
    {
        AnalyticsDataWrapper.Reason = AreYouSureReason.Bomb;
        AddStripComponent(new("bomb_exploded_banner", "Kaboom!"));
        return Context.ReviveService.UseFreeBomb() ? OfferForFree() : OfferForCoins();
    }

    private AreYouSureViewData OfferForFree()
    {
        var free = new Wording("bomb_exploded_button_free", "Free!");
        AddPopupComponents(HoleBombFree, new("bomb_exploded_header", "Continue?"), free, null, isOffer: false, shouldShowAdButton: false);
        TryAddLossStep(HoleBombAchievement, DailyPuzzleLoseLife, HoleBombLoseLife, free, shouldShowAdButton: false);
        return BuildFailFlow() with { MainButtonAction = Context.Actions.FreeOutOfSpace };
    }

    private AreYouSureViewData OfferForCoins()
    {
        var rewards = AnalyticsDataWrapper.AvailableReviveRewards = Context.ReviveService.GetRevivesRewards(Context.GameState);
        var content = rewards is { Rewards.Count: > 0 } ? new AreYouSureRewardsContentViewData(rewards) : null;
        AddPopupComponents(content == null ? HoleBomb : HoleBombReviveReward, AreYouSureConst.Header, AreYouSureConst.PlayOnButton, content, isOffer: true);
        TryAddLossStep(HoleBombAchievement, DailyPuzzleLoseLife, HoleBombLoseLife, AreYouSureConst.PlayOnButton);
        return BuildFailFlow() with { RewardsData = rewards };
    }
}

internal sealed class QuitAreYouSureDataConverter(AreYouSureContext context) : AreYouSureDataConverterBase(context, AreYouSureReason.Quit)
{
    public override AreYouSureViewData GetViewData()
    {
        var quit = new Wording("ays_quit_button", "Quit");
        if (!TryAddLossStep(QuitAchievement, QuitDailyPuzzle, QuitLoseLife, quit))
            AddPopupComponents(QuitGeneral, AreYouSureConst.Header, quit, null, isOffer: false);
        AnalyticsDataWrapper.ReviveCost = 0;
        return new(Steps, AnalyticsDataWrapper, Context.Actions.QuitLevel, Context.Actions.Continue, null);
    }
}

/// <summary>The deadlocks differ only in their words and their picture.</summary>
internal sealed class BlockerFailAreYouSureDataConverter(AreYouSureContext context, AreYouSureReason reason) : AreYouSureDataConverterBase(context, reason)
{
    private static readonly Dictionary<AreYouSureReason, (AreYouSureContentType Content, Wording Strip, Wording Header)> Blockers = new()
    {
        [AreYouSureReason.Ice] = (Ice, new("vi_ice_fail_banner", "Ice Blocked!"), new("vi_ice_fail_header", "Iced Out!")),
        [AreYouSureReason.Weight] = (Weight, new("vi_weight_fail_banner", "Weight Blocked!"), new("vi_weight_fail_header", "Weighed Down!")),
        [AreYouSureReason.Cone] = (Cone, new("vi_cone_fail_banner", "Cone Blocked!"), new("vi_cone_fail_header", "Stuck!")),
        [AreYouSureReason.LockedJelly] =
            (LockedJelly, new("vi_locked_jelly_fail_banner", "Locked Jelly Blocked!"), new("vi_locked_jelly_fail_header", "Blocked!")),
        [AreYouSureReason.CupcakeTray] = (CupcakeTray, new("vi_cupcake_tray_fail_banner", "Cupcake Blocked!"), new("vi_cupcake_tray_fail_header", "Blocked!")),
        [AreYouSureReason.Crate] = (Crate, new("vi_crate_fail_banner", "Crate Blocked!"), new("vi_crate_fail_header", "Blocked!")),
        [AreYouSureReason.NestingJelly] = (
            NestingJelly, new("vi_nesting_doll_fail_description", "Open the NESTING DOLL to <#E5253C> keep playing! </color>"),
            new("vi_nesting_doll_fail_header", "Blocked!")),
    };

    public override AreYouSureViewData GetViewData()
    {
        var (content, strip, header) = Blockers[Reason];
        AddStripComponent(strip);
        AddReviveOffer(content, header, AreYouSureConst.PlayOnButton);
        TryAddLossStep(QuitAchievement, QuitDailyPuzzle, QuitLoseLife, AreYouSureConst.PlayOnButton);
        return BuildFailFlow();
    }
}
