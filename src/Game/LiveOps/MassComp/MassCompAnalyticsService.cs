using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Pending;

namespace Oravine.Game.LiveOps.MassComp;

/// <summary>Reports the pop-up of a compensation. A report that fails is logged, and the gift can be claimed all the same.</summary>
public sealed class MassCompAnalyticsService(
    IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator, ICollectedAccumulatedRewardsService collectedAccumulatedRewards)
    : AnalyticsServiceBase(sender, decorator), IListener
{
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<MassCompPopupOpenedSignal>(), OnMassCompPopupDisplayed)
        .On(SignalBus.Get<MassCompCollectButtonClickedSignal>(), OnMassCompCollectButtonClicked);

    private static Dictionary<string, object?> GetBaseMassCompParamsValues(GenericRewardsPayloadData reward)
    {
        var parameters = new Dictionary<string, object?> { ["reward_id"] = reward.RewardId };
        foreach (var (name, value) in reward.RewardData.AnalyticsData ?? [])
            parameters[name] = value;
        return parameters;
    }

    private static string Translate(string? key) => Text.Of(key ?? "", key ?? "").ToString();

    private void OnMassCompPopupDisplayed(GenericRewardsPayloadData reward, AccumulatedRewardsPopupViewData? texts)
    {
        var items = collectedAccumulatedRewards.ConvertCollectedRewardsToGenericRewards(reward.GenericRewardsData);
        var totals = RewardsUtil.GetCalculatedRewards(RewardsUtil.GetAggregatedGiftsFromGenericRewards(new GenericRewardsData([.. items])));
        var shown = CreateEvent("mass_comp_popup_shown").AddParams(GetBaseMassCompParamsValues(reward)).AddParam("reward_items", Json.Write(totals));
        if (texts != null)
            shown.AddParam("title", Translate(texts.TitleId)).AddParam("msg", Translate(texts.DescriptionId));
        RewardsUtil.AddAllRewardParams(shown.AsDictionary(), totals);
        shown.Send();
    }

    private void OnMassCompCollectButtonClicked(GenericRewardsPayloadData reward, AccumulatedRewardsPopupViewData? texts) => CreateEvent("mass_comp_button_click")
        .AddParams(GetBaseMassCompParamsValues(reward))
        .AddParam("action", "mass_compensation")
        .AddParamIfNotNull("clicked_button", texts == null ? null : Translate(texts.ButtonTextId))
        .Send();
}
