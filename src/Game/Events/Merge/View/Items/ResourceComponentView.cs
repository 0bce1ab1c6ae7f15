using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Events.Merge.View.Items;

/// <summary>Says what an item is worth, and lets its rewards fly out when it is collected.</summary>
public sealed class ResourceComponentView(Label? text, CollectablesView? collectablesView) : InitializableComponentView<GenericRewardsData?>
{
    private GenericRewardsData? _rewardData;

    public override void Initialize(GenericRewardsData? data)
    {
        _rewardData = data;
        text?.Text = MergeGameEngineViewUtils.GetText(data?.Rewards.FirstOrDefault(), "x");
    }

    public override void Reset() => _rewardData = null;

    public Task Collect() => _rewardData != null && collectablesView != null
        ? collectablesView.PlayCollectAnimation(collectablesView.Owner.WorldPosition, _rewardData)
        : Task.CompletedTask;
}
