using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Localization;

namespace Oravine.Game.Economy.Rewards.Views.Holders;

/// <summary>Writes how long a gift lasts on a label of its own, for the holder on the same object.</summary>
public sealed class MirrorRewardAmountTimer(Label holderAmountText, bool shouldRoundDownMinutes = false) : Component
{
    [Inject]
    public void Inject(ILocalizationService localization)
    {
        if (Get<RewardsHolderViewBase>() is not { } holder)
            return;

        var seconds = new DurationFormatter(localization, shouldRoundDownMinutes);
        var minutes = new DurationFormatterFromMinute(localization, shouldRoundDownMinutes);
        Subscriptions.Of(this).On<GiftData>(
            handler => holder.OnRewardCreated += handler,
            handler => holder.OnRewardCreated -= handler,
            gift => holderAmountText.Text = (gift.giftType is GiftType.LimitlessLife or GiftType.MultiplierBy2 ? seconds : minutes).Format(gift.amount));
    }
}
