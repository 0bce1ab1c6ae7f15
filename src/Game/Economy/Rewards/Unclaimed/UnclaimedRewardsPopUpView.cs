using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Economy.Rewards.Unclaimed;

/// <summary>The rewards that events still owe the player. They are granted when it closes.</summary>
public sealed class UnclaimedRewardsPopUpView
    : PopupViewBase, IPopupDataInitializable<UnclaimedRewardsViewData>, IPopupDataInitializable<IReadOnlyList<UnclaimedRewardsViewData>>
{
    public const string Asset = "Popups/UnclaimedRewardsPopUp";
    public const int MaxSupportedRewards = 24;

    private static readonly UnclaimedRewardsEventKeys SeveralKeys =
        new("UNCLAIMED_SEVERAL_TITLE", "Still yours", "UNCLAIMED_SEVERAL_TEXT", "All these were waiting for you.");

    private readonly RewardTray _rewardsHolderView = new();
    private readonly Label _subTitleText = MessageLayout.Message();
    private Label _titleText = null!;
    private IReadOnlyList<UnclaimedRewardsViewData> _sources = [];

    public void Initialize(UnclaimedRewardsViewData data) => Initialize([data]);

    public void Initialize(IReadOnlyList<UnclaimedRewardsViewData> sources)
    {
        _sources = sources;
        foreach (var source in sources)
            SignalBus.Get<UnclaimedRewardsPopUpDisplayedSignal>().Invoke(source);

        var keys = sources.Select(source => source.EventData.EventKeys).Distinct().ToList() is [var common] ? common : SeveralKeys;
        _titleText.Text = Text.Of(keys.titleKey, keys.fallbackTitle);
        _subTitleText.Text = Text.Of(keys.subTitleKey, keys.fallbackSubTitle);
        _rewardsHolderView.SetRewards(GetVisibleRewards(
            sources is [var single] ? single.Rewards : RewardsUtil.AggregateRewards([.. sources.SelectMany(source => source.Rewards)])));
    }

    public void OnTapToContinueClicked()
    {
        foreach (var source in _sources)
            SignalBus.Get<UnclaimedRewardsPopUpClickedSignal>().Invoke(source);
        Close();
    }

    public override void Close()
    {
        // A second tap during the exit reports nothing.
        var sources = _sources;
        _sources = [];
        foreach (var source in sources)
            SignalBus.Get<UnclaimedRewardsPopUpClosedSignal>().Invoke(source);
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
