using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Economy.Rewards.Claiming;

/// <summary>What is in a chest or pack that has no opening of its own.</summary>
public sealed class ChestOpeningPopupView(Column rows) : PopupViewBase, IPopupDataInitializable<GenericRewardsData>
{
    public const string Asset = "Rewards/Prefabs/Fallback/Fallback_Chest_Opening";

    private const int MostInRow = 3;

    public void Initialize(GenericRewardsData data)
    {
        foreach (var items in data.Rewards.Chunk(MostInRow))
            rows.Add(new Row(0) { Content = [.. items.Select(ViewOf)] });
    }

    private static Element ViewOf(IGenericRewardData item)
    {
        if (item.Type is RewardTypes.Chest or RewardTypes.LegacyChest)
            return new Picture("icons/chest") { Size = new(220), MinSize = new(220), Shadow = 10 };

        var gift = item is GenericRewardData plain
            ? RewardsUtil.CreateGiftDataFromGenericReward(plain)
            : new GiftData(Math.Max(1, item.Amount), 0, item is GenericDynamicCurrencyReward ? GiftType.GiftBox : GiftType.Pack);
        var view = ClaimableObjectPrefabContainer.GetClaimableObjectPrefab(gift.giftType)();
        view.Initialize(gift, default, default);
        view.MinSize = view.Size;
        return view;
    }

    [Template(Asset)]
    private static SceneObject Build()
    {
        var rows = new Column(0, "Contents");
        var view = new ChestOpeningPopupView(rows);
        var chest = new Picture("icons/chest-open") { Size = new(340), MinSize = new(340), Shadow = 14 };
        return MessageLayout.Build(view, "ChestOpening", Text.Of("REWARD"), view.Close, rows, chest, new BigButton(Text.Of("CLAIM"), view.Close));
    }
}
