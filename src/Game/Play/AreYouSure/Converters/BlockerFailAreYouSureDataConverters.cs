namespace Oravine.Game.Play.AreYouSure.Converters;

/// <summary>The deadlocks differ only in their words, their picture and their actions.</summary>
internal abstract class BlockerFailAreYouSureDataConverterBase(AreYouSureContext context) : AreYouSureDataConverterBase(context)
{
    protected abstract string StripKey { get; }
    protected abstract string StripDefault { get; }
    protected abstract AreYouSureContentType MainContentType { get; }
    protected abstract string HeaderKey { get; }
    protected abstract string HeaderDefault { get; }
    protected abstract Action PlayOnAction { get; }
    protected abstract Action AdsShownAction { get; }

    public override AreYouSureViewData GetViewData()
    {
        AddStripComponent(new(StripKey, StripDefault));
        AddReviveOffer(MainContentType, new(HeaderKey, HeaderDefault), AreYouSureConst.PlayOnButton, CreateMainContentData());
        TryAddLossStep(AreYouSureContentType.QuitAchievement, AreYouSureContentType.QuitDailyPuzzle, AreYouSureContentType.QuitLoseLife, AreYouSureConst.PlayOnButton);
        return BuildFailFlow(PlayOnAction, AdsShownAction);
    }

    protected abstract ReviveContentTypeData CreateMainContentData();
}

internal sealed class IceAreYouSureDataConverter(AreYouSureContext context) : BlockerFailAreYouSureDataConverterBase(context)
{
    protected override AreYouSureReason Reason => AreYouSureReason.Ice;
    protected override string StripKey => "vi_ice_fail_banner";
    protected override string StripDefault => "Ice Blocked!";
    protected override AreYouSureContentType MainContentType => AreYouSureContentType.Ice;
    protected override string HeaderKey => "vi_ice_fail_header";
    protected override string HeaderDefault => "Iced Out!";
    protected override Action PlayOnAction => AreYouSureActions.IcePlayOn;
    protected override Action AdsShownAction => AreYouSureActions.IceAdsShown;

    protected override ReviveContentTypeData CreateMainContentData() => new IceContentTypeData(GameState, ReviveSeconds);
}

internal sealed class WeightAreYouSureDataConverter(AreYouSureContext context) : BlockerFailAreYouSureDataConverterBase(context)
{
    protected override AreYouSureReason Reason => AreYouSureReason.Weight;
    protected override string StripKey => "vi_weight_fail_banner";
    protected override string StripDefault => "Weight Blocked!";
    protected override AreYouSureContentType MainContentType => AreYouSureContentType.Weight;
    protected override string HeaderKey => "vi_weight_fail_header";
    protected override string HeaderDefault => "Weighed Down!";
    protected override Action PlayOnAction => AreYouSureActions.WeightPlayOn;
    protected override Action AdsShownAction => AreYouSureActions.WeightAdsShown;

    protected override ReviveContentTypeData CreateMainContentData() => new WeightContentTypeData(GameState, ReviveSeconds);
}

internal sealed class ConeAreYouSureDataConverter(AreYouSureContext context) : BlockerFailAreYouSureDataConverterBase(context)
{
    protected override AreYouSureReason Reason => AreYouSureReason.Cone;
    protected override string StripKey => "vi_cone_fail_banner";
    protected override string StripDefault => "Cone Blocked!";
    protected override AreYouSureContentType MainContentType => AreYouSureContentType.Cone;
    protected override string HeaderKey => "vi_cone_fail_header";
    protected override string HeaderDefault => "Stuck!";
    protected override Action PlayOnAction => AreYouSureActions.ConePlayOn;
    protected override Action AdsShownAction => AreYouSureActions.ConeAdsShown;

    protected override ReviveContentTypeData CreateMainContentData() => new ConeContentTypeData(GameState, ReviveSeconds);
}

internal sealed class LockedJellyAreYouSureDataConverter(AreYouSureContext context) : BlockerFailAreYouSureDataConverterBase(context)
{
    protected override AreYouSureReason Reason => AreYouSureReason.LockedJelly;
    protected override string StripKey => "vi_locked_jelly_fail_banner";
    protected override string StripDefault => "Locked Jelly Blocked!";
    protected override AreYouSureContentType MainContentType => AreYouSureContentType.LockedJelly;
    protected override string HeaderKey => "vi_locked_jelly_fail_header";
    protected override string HeaderDefault => "Blocked!";
    protected override Action PlayOnAction => AreYouSureActions.LockedJellyPlayOn;
    protected override Action AdsShownAction => AreYouSureActions.LockedJellyAdsShown;

    protected override ReviveContentTypeData CreateMainContentData() => new LockedJellyContentTypeData(GameState, ReviveSeconds);
}

internal sealed class CupcakeTrayAreYouSureDataConverter(AreYouSureContext context) : BlockerFailAreYouSureDataConverterBase(context)
{
    protected override AreYouSureReason Reason => AreYouSureReason.CupcakeTray;
    protected override string StripKey => "vi_cupcake_tray_fail_banner";
    protected override string StripDefault => "Cupcake Blocked!";
    protected override AreYouSureContentType MainContentType => AreYouSureContentType.CupcakeTray;
    protected override string HeaderKey => "vi_cupcake_tray_fail_header";
    protected override string HeaderDefault => "Blocked!";
    protected override Action PlayOnAction => AreYouSureActions.CupcakeTrayPlayOn;
    protected override Action AdsShownAction => AreYouSureActions.CupcakeTrayAdsShown;

    protected override ReviveContentTypeData CreateMainContentData() => new CupcakeTrayContentTypeData(GameState, ReviveSeconds);
}

internal sealed class CrateAreYouSureDataConverter(AreYouSureContext context) : BlockerFailAreYouSureDataConverterBase(context)
{
    protected override AreYouSureReason Reason => AreYouSureReason.Crate;
    protected override string StripKey => "vi_crate_fail_banner";
    protected override string StripDefault => "Crate Blocked!";
    protected override AreYouSureContentType MainContentType => AreYouSureContentType.Crate;
    protected override string HeaderKey => "vi_crate_fail_header";
    protected override string HeaderDefault => "Blocked!";
    protected override Action PlayOnAction => AreYouSureActions.CratePlayOn;
    protected override Action AdsShownAction => AreYouSureActions.CrateAdsShown;

    protected override ReviveContentTypeData CreateMainContentData() => new CrateContentTypeData(GameState, ReviveSeconds);
}

internal sealed class NestedJellyAreYouSureDataConverter(AreYouSureContext context) : BlockerFailAreYouSureDataConverterBase(context)
{
    protected override AreYouSureReason Reason => AreYouSureReason.NestingJelly;
    protected override string StripKey => "vi_nesting_doll_fail_description";
    protected override string StripDefault => "Open the NESTING DOLL to <#E5253C> keep playing! </color>";
    protected override AreYouSureContentType MainContentType => AreYouSureContentType.NestingJelly;
    protected override string HeaderKey => "vi_nesting_doll_fail_header";
    protected override string HeaderDefault => "Blocked!";
    protected override Action PlayOnAction => AreYouSureActions.NestedJellyPlayOn;
    protected override Action AdsShownAction => AreYouSureActions.NestedJellyAdsShown;

    protected override ReviveContentTypeData CreateMainContentData() => new NestedJellyContentTypeData(GameState, ReviveSeconds);
}
