/*
 * Lays rewards out in rows and scales them to fit. SetRewards destroys the old rows, merges the
 * rewards by type, replaces those without a picture, picks a row length, and has AddRow build a
 * holder for each row. One scale then applies to all rows, and the tray takes its own size from
 * it. Construct must run before SetRewards, which needs the container and the asset service.
 * Places reads the current holders, so elements taken from it are stale after the next SetRewards.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Rewards.Flow;

/// <summary>Any number of rewards in centred rows; the more there are, the smaller they are drawn.</summary>
public sealed class RewardTray : Element
{
    private const float Width = 800;
    private const float RewardSize = 230;
    private const float Spacing = 24;
    private const float Margin = 40;

    // A card is higher than its place, and its stars stand above it.
    private const float CardRowSpacing = 96;
    private const float CardOverhang = 90;
    private const float LargestCard = 1.6f;

    private readonly Column _rows = new(Spacing, "Rows") { Offset = new(0, 6) };
    private readonly List<RewardsHolderView> _holders = [];
    private readonly bool _isOnCard;
    private Container _container = null!;
    private IGenericRewardAssetsService _rewardAssets = null!;

    public RewardTray(bool isOnCard = true) : base("Tray")
    {
        _isOnCard = isOnCard;
        Content = [new Plate(Moulds.OutlinedCard) { Inset = default, Active = isOnCard }, _rows];
    }

    /// <summary>Where there are cards, they grow until they fill this.</summary>
    public Vector2? CardRoom { get; init; }

    /// <summary>The places of the rewards, in their order.</summary>
    public IEnumerable<Element> Places => _holders.SelectMany(holder => holder.Element.Children).OfType<Element>();

    [Inject]
    public void Construct(Container container, IGenericRewardAssetsService rewardAssets) => (_container, _rewardAssets) = (container, rewardAssets);

    /// <summary>The picture above a tray.</summary>
    public static PrizeShowcase Sparkling(string art) => MessageLayout.Prize(art);

    public void SetRewards(GenericRewardsData rewards)
    {
        _holders.ForEach(holder => holder.Owner.Destroy());
        _holders.Clear();

        var items = RewardsUtil.AggregateByType(rewards.Rewards).ConvertAll(Showable);
        // The count is taken after merging. Seven rewards stand in rows of 4 and 3, thirteen in 5,
        // 5 and 3. Four would leave one alone in a second row of three, so they get one row on a
        // card and two rows of two without it.
        var inRow = items.Count switch { 4 => _isOnCard ? 4 : 2, <= 6 => 3, <= 12 => 4, <= 20 => 5, _ => 6 };
        var hasCards = items.Exists(item => item is GenericRewardCardData);
        _rows.Spacing = hasCards ? CardRowSpacing : Spacing;
        foreach (var row in items.Chunk(inRow))
            AddRow([.. row]);

        // A row of n has only n - 1 gaps, so one Spacing is added to the width to match n full
        // steps of 254. Three in a row give 824 / 762, capped at 1; four give 824 / 1016, about
        // 0.81; six about 0.54.
        var scale = MathF.Min(1, (Width + Spacing) / (inRow * (RewardSize + Spacing)));
        if (hasCards && CardRoom is { } room)
        {
            // The last row has no gap below it, but the stars above the first need room: one row
            // is 230 + 90 = 320 high, two are 646. Having cards means having a row, so the
            // division below never meets zero.
            var height = _holders.Count * (RewardSize + CardRowSpacing) - CardRowSpacing + CardOverhang;
            // Unlike plain rewards, cards may grow beyond 1. In a room of 1000 by 600, one row of
            // three allows 1.34 by width and 1.88 by height, so 1.34 is used; with two rows the
            // height allows only 0.93.
            scale = MathF.Min(LargestCard, MathF.Min((room.X + Spacing) / (inRow * (RewardSize + Spacing)), room.Y / height));
        }

        _rows.Scale = new(scale);
        // The width stays at 880 whatever the scale. Eight plain rewards make two rows at 0.81, so
        // the height is about 412 + 80 = 492; no rewards leave just the margins, 80.
        Size = MinSize = new(Width + 2 * Margin, _holders.Count * (RewardSize + Spacing) * scale + 2 * Margin);
    }

    private void AddRow(List<IGenericRewardData> items)
    {
        var holder = RewardHolders.Row(RewardSize, Spacing);
        // Settings and injection both come before holder.SetRewards, so the holder has them when
        // it fills itself.
        holder.Settings = new() { HideInfoIcon = !_isOnCard, EnableTooltipButton = _isOnCard };
        _container.InjectTree(holder.Element);
        _rows.Add(holder.Element);
        _holders.Add(holder);
        holder.SetRewards(new(items));
    }

    /// <summary>The player gets these whether or not their looks have arrived, so what has none is shown plainly.</summary>
    private IGenericRewardData Showable(IGenericRewardData item)
    {
        var hasLook = _rewardAssets.GetAsset(item.Name, IGenericRewardAssetsService.RewardKey) != null;
        // The first matching arm wins. A chest without a picture becomes a wooden one with the
        // same contents, a dynamic currency without one becomes a gift box, and a pack a plain
        // pack; the rest pass unchanged.
        return item switch
        {
            GenericRewardChestData chest when !hasLook => new GenericRewardChestData(chest.Type, "chest_wood", chest.RewardItems),
            { Type: RewardTypes.Dynamic or RewardTypes.DynamicCurrency } =>
                hasLook ? new GenericRewardData(RewardTypes.Dynamic, item.Name, 0, (int)GiftType.DynamicCurrency, item.Amount) : Plain(GiftType.GiftBox),
            GenericRewardPackData when !hasLook => Plain(GiftType.Pack),
            _ => item,
        };

        // An amount of 0 is raised to 1, so the substitute never shows an empty count.
        GenericRewardData Plain(GiftType type) => new(RewardTypes.Basic, 0, (int)type, Math.Max(1, item.Amount));
    }
}
