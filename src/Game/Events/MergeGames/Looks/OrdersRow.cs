using Oravine.Game.Events.Merge.View.Looks;
using Oravine.Game.Events.MergeGames.Lessons;
using Oravine.Game.Events.MergeGames.Views.Areas;
using Oravine.Game.Events.MergeGames.Views.Orders;
using Oravine.Game.Events.MergeGames.Views.RewardMap;
using Oravine.Game.Interface.Tutorials.Targets;

namespace Oravine.Game.Events.MergeGames.Looks;

/// <summary>The shelf above the board: the orders with the line that joins them, and the chest with their rewards.</summary>
internal sealed class OrdersRow
{
    private const float CardSize = 150;
    private const float Gap = 22;

    private static readonly Mould Shelf = new(Color.Hex("#8272C4"), Color.Hex("#6C59B5"))
    {
        Radius = 54, Lip = 18, LipColor = Palette.Plum, Light = 7, LightColor = Color.Hex("#A996EC"), Drop = 10, Blur = 14, DropColor = Palette.Shade,
    };

    private static readonly Mould Gold = new(Tone.Yellow) { Radius = 48, Lip = 14, IsGlossy = false, Rays = Color.White.WithAlpha(0.45f) };

    public OrdersRow(MergeChainRewardMapView rewardMap)
    {
        var bar = new ProgressBar
        {
            AnchorMin = Side.BottomLeft, AnchorMax = Side.BottomRight, Size = new(-CardSize - Gap, 24), Offset = new(0, 24), IgnoreLayout = true, Tone = Tone.Yellow,
        };
        var cards = new Row(Gap, "Cards") { Padding = new(Gap / 2, Gap / 2, 10, 48), Content = [bar] };
        var scroll = new ScrollArea(Axis.Horizontal, "Orders") { Inset = new(14, 14, 0, 0), FadeLength = 60, Content = [cards] };
        var well = new Plate(Moulds.Well, "Well") { Inset = new(26, 236, 24, 40), Content = [scroll] };
        var chest = RewardChest(rewardMap);
        var (progress, scroller) = (new MergeChainOrdersProgressBarController(bar), new MergeChainOrdersScrollController(scroll));
        View = new(cards, chest, scroller, progress);
        Key = AreaLooks.Key(scroll);
        Element = new Plate(Shelf, "Orders shelf") { Size = new(1065, 280), Content = [well, chest, Key.Owner, progress, scroller, View, new TutorialObject(MergeLessons.Orders)] };
    }

    public Element Element { get; }

    public MergeChainOrdersControllerView View { get; }

    public ChainKeyView Key { get; }

    public MergeChainRewardsMapButtonView MapButton { get; private set; } = null!;

    private Tile RewardChest(MergeChainRewardMapView rewardMap)
    {
        var count = new Badge("1") { Name = "Rewards waiting", Anchor = Side.TopRight, Offset = new(-14, -14), Active = false };
        var chest = new Tile("icons/chest-violet", () => MapButton.OnClick()) { Name = "Reward map", Anchor = Side.Right, Offset = new(-128, 8), Size = new(190) };
        var gold = new Plate(Gold, "Gold") { Inset = default };
        chest.Content = [gold, count, new TutorialObject(MergeLessons.RewardMap, chest)];
        gold.SiblingIndex = 0;
        MapButton = chest.With(new MergeChainRewardsMapButtonView(count.Label, rewardMap)
        {
            GreenNotificationAppear = chest.Plays(_ => count.PopIn()), GreenNotificationOn = chest.Plays(_ => (count.Active, count.Alpha, count.Scale) = (true, 1, Vector3.One)),
            GreenNotificationOff = chest.Plays(_ => count.Active = false), GreenNotificationAccumulation = chest.Plays(_ => chest.Icon.Jump(0.15f, 0.4f)),
        });
        return chest;
    }
}
