using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Views.Generic;
using ChestType = Oravine.Game.Economy.Rewards.Legacy.ChestType;
using Oravine.Game.Teams.CardAlbums.Views;

namespace Oravine.Game.Economy.Rewards.Views;

/// <summary>What the reward views look like. Their parts are shares of the wrapper, so they suit any size.</summary>
internal static class RewardTemplates
{
    /// <summary>Smaller letters can't be read in a narrow window.</summary>
    public const float SmallestAmount = 34;

    public static RewardViewsRegistry Registry()
    {
        List<RewardRegistryItemData> items = [.. GiftLook.Keys.Select(key => new RewardRegistryItemData(key, () => Item(key)))];
        return new()
        {
            Items = items,
            CollectableItems = [.. items],
            ContainerViews = [new("card", ContainerCardView.Build)],
            Chests = [.. Enum.GetValues<ChestType>().Select(type => new RewardRegistryChestData(type, () => Chest(type)))],
            ContainerGenericRewardView = ContainerGenericRewardView.Build,
        };
    }

    public static Picture Image(string? art) => Place(new Picture(art, "Picture") { KeepShape = true, Shadow = 6 }, new(0.06f, 0.12f), new(0.94f, 1));

    public static Label Amount() => Place(new Label("", "Amount") { Style = Lettering.Edged(72) with { MinSize = SmallestAmount, TightUnits = true } }, new(0, -0.02f), new(1, 0.32f));

    /// <summary>Says that a tap tells more.</summary>
    public static Picture InfoIcon() => Place(new Picture("icons/info", "Info") { KeepShape = true, Shadow = 3 }, new(0.7f), new(1));

    public static Button TooltipButton() => new("Show contents") { Inset = default };

    /// <summary>Puts a view on an object that fills its wrapper.</summary>
    public static T Assemble<T>(T view, string name, params ReadOnlySpan<SceneItem> parts) where T : RewardView
    {
        new RewardFace(name) { Inset = default, Content = parts }.Add(view);
        return view;
    }

    private static T Place<T>(T part, Vector2 from, Vector2 to) where T : Element
    {
        (part.AnchorMin, part.AnchorMax, part.Size) = (from, to, Vector2.Zero);
        return part;
    }

    private static RewardItemView Item(GiftDataKey key)
    {
        var (image, amount) = (Image(GiftLook.IconOf(new(1, key.type, key.giftType))), Amount());
        var view = new RewardItemView(image, amount)
        {
            ParseAsTime = key.giftType.IsTime(),
            IsRewardInMinuteFormat = key.giftType.Unit() == GiftUnit.Minutes,
            IsCoinFormatRequired = key.giftType == GiftType.Coin,
            HidePrefix = key.giftType == GiftType.Coin,
        };
        return Assemble(view, $"{key.giftType} reward", image, amount);
    }

    private static RewardChestView Chest(ChestType type)
    {
        var image = Image(type switch
        {
            ChestType.None or ChestType.Thanksgiving => "icons/chest",
            ChestType.Blue or ChestType.Snowman or ChestType.Newyears => "icons/chest-blue",
            ChestType.Stpatricks or ChestType.Easter or ChestType.ChristmasGift => "icons/chest-green",
            ChestType.Purple or ChestType.Special or ChestType.Blackfriday or ChestType.Halloween => "icons/chest-violet",
            _ => "icons/chest-red",
        });
        var button = TooltipButton();
        return Assemble(new RewardChestView(image, button), "Chest reward", image, InfoIcon(), button);
    }
}
