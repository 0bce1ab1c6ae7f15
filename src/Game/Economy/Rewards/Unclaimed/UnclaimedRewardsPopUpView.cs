using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Economy.Rewards.Unclaimed;

/// <summary>The rewards that an event still owes the player. They are granted when it closes.</summary>
public sealed class UnclaimedRewardsPopUpView : PopupViewBase, IPopupDataInitializable<UnclaimedRewardsViewData>
{
    public const string Asset = "Popups/UnclaimedRewardsPopUp";
    public const int MaxSupportedRewards = 24;

    private readonly RewardTray _rewardsHolderView = new();
    private readonly Label _subTitleText = MessageLayout.Message();
    private Label _titleText = null!;
    private UnclaimedRewardsViewData? _data;

    public void Initialize(UnclaimedRewardsViewData data)
    {
        _data = data;
        SignalBus.Get<UnclaimedRewardsPopUpDisplayedSignal>().Invoke(data);
        var keys = data.EventData.EventKeys;
        _titleText.Text = Text.Of(keys.titleKey, keys.fallbackTitle);
        _subTitleText.Text = Text.Of(keys.subTitleKey, keys.fallbackSubTitle);
        _rewardsHolderView.SetRewards(GetVisibleRewards(data.Rewards));
    }

    public void OnTapToContinueClicked()
    {
        if (_data != null)
            SignalBus.Get<UnclaimedRewardsPopUpClickedSignal>().Invoke(_data);
        Close();
    }

    public override void Close()
    {
        // A second tap during the exit reports nothing.
        if (_data != null)
            SignalBus.Get<UnclaimedRewardsPopUpClosedSignal>().Invoke(_data);
        _data = null;
        base.Close();
    }

    private static GenericRewardsData GetVisibleRewards(List<IGenericRewardData> rewards) => new([.. rewards.Take(MaxSupportedRewards)]);

    [Template(Asset)]
    private static SceneObject Build()
    {
        var view = new UnclaimedRewardsPopUpView();
        var root = MessageLayout.Build(
            view, "UnclaimedRewardsPopUp", Text.Of("REWARD"), view.Close, RewardTray.Sparkling("icons/gift"), view._subTitleText, view._rewardsHolderView,
            new BigButton(Text.Of("CLAIM"), view.OnTapToContinueClicked) { Name = "CLAIM" });
        view._titleText = ((Headline)root.Find("Headline")!).Label;
        return root;
    }
}
