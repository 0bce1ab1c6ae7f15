/*
 * Lists a chest's contents in rows, with a picture of an open chest and a claim button. Build
 * makes the view around an empty column, Construct receives the services, and Initialize then
 * fills the column, passing each reward through Showable. The view grants nothing: closing it is
 * the sign for the waiting claim strategy to go on.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Economy.Rewards.Claiming;

/// <summary>What is in a chest or pack that has no opening of its own.</summary>
public sealed class ChestOpeningPopupView(Column rows) : PopupViewBase, IPopupDataInitializable<GenericRewardsData>
{
    public const string Asset = "Rewards/Prefabs/Fallback/Fallback_Chest_Opening";

    private const int MostInRow = 3;
    private const float RewardSize = 240;

    private Container _container = null!;
    private IGenericRewardAssetsService _rewardAssets = null!;

    [Inject]
    public void Construct(Container container, IGenericRewardAssetsService rewardAssets) => (_container, _rewardAssets) = (container, rewardAssets);

    public void Initialize(GenericRewardsData data)
    {
        // Seven rewards give rows of 3, 3 and 1.
        foreach (var items in data.Rewards.Chunk(MostInRow))
        {
            var holder = RewardHolders.Row(RewardSize, spacing: 32);
            holder.Settings = new() { HideInfoIcon = true, EnableTooltipButton = false };
            // The row is injected before SetRewards, so that its parts have their services when
            // the rewards arrive.
            _container.InjectTree(holder.Element);
            rows.Add(holder.Element);
            holder.SetRewards(new([.. items.Select(Showable)]));
        }
    }

    /// <summary>The player gets these whether or not their looks have arrived, so what has none is shown plainly.</summary>
    private IGenericRewardData Showable(IGenericRewardData item)
    {
        // Chooses only how an item is drawn; the copies made below leave the reward itself as it
        // was. A chest without a look becomes "chest_wood", while the last case passes an item on
        // even if it has none.
        var hasLook = _rewardAssets.GetAsset(item.Name, IGenericRewardAssetsService.RewardKey) != null;
        return item switch
        {
            { Type: RewardTypes.Chest } => new GenericRewardChestData(item.Type, hasLook ? item.Name : "chest_wood", []),
            { Type: RewardTypes.Dynamic or RewardTypes.DynamicCurrency } =>
                hasLook ? new GenericRewardData(RewardTypes.Dynamic, item.Name, 0, (int)GiftType.DynamicCurrency, item.Amount) : Plain(GiftType.GiftBox),
            GenericRewardPackData when !hasLook => Plain(GiftType.Pack),
            _ => item,
        };

        // The amount is at least 1, so a reward with amount 0 is still drawn as one.
        GenericRewardData Plain(GiftType type) => new(RewardTypes.Basic, 0, (int)type, Math.Max(1, item.Amount));
    }

    [Template(Asset)]
    private static SceneObject Build()
    {
        var rows = new Column(24, "Contents");
        var view = new ChestOpeningPopupView(rows);
        var chest = new Picture("icons/chest-open") { Size = new(340), MinSize = new(340), Shadow = 14 };
        return MessageLayout.Build(view, "ChestOpening", Text.Of("REWARD"), view.Close, rows, chest, new BigButton(Text.Of("CLAIM"), view.Close));
    }
}
