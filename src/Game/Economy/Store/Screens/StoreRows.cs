/*
 * Builds the rows of the store and holds the spacing above them. A row collects the entrance
 * animation of each card or element put into it, in the order of adding, and PlayIntroAnimation
 * later starts them one after another. The delay it returns is meant for the next row, so that the
 * stagger runs on down the shelves. RowPaddingConfig only answers with numbers; they reach a row
 * through SetTopPadding and SetBottomPadding.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>What a row of the store holds.</summary>
public enum NewStoreRowElementType { Large, Medium, Small, Timer, MoreButton, RestoreButton }

/// <summary>The room above each kind of row, out of a sale and in one.</summary>
public sealed record RowPaddingConfig
{
    public static RowPaddingConfig Classic { get; } = new();

    // Its grid keeps room for the labels by itself.
    public static RowPaddingConfig Revamp { get; } = new() { FirstSmall = (0, 0), SecondSmall = (0, 0) };

    public (int Plain, int InSale) FirstLarge { get; init; } = (0, 36);

    /// <summary>
    /// GetRowPaddingValue does not return this one, since it answers only for the room above a row.
    /// </summary>
    public int FirstLargeBottom { get; init; }

    public (int Plain, int InSale) SecondLarge { get; init; } = (48, 48);

    public (int Plain, int InSale) FirstMedium { get; init; } = (40, 44);

    public (int Plain, int InSale) SecondMedium { get; init; } = (48, 48);

    public (int Plain, int InSale) FirstSmall { get; init; } = (48, 48);

    public (int Plain, int InSale) SecondSmall { get; init; } = (48, 48);

    public int SaleTimer { get; init; } = 32;

    public (int Plain, int InSale) MoreButton { get; init; } = (40, 32);

    public (int Plain, int InSale) RestoreButton { get; init; } = (40, 32);

    /// <summary>
    /// Only the three card sizes tell the first row from later ones. In the classic set a first
    /// medium row gets 40, or 44 in a sale, and a later one 48 either way. A type without a case of
    /// its own is spaced like the restore button.
    /// </summary>
    public int GetRowPaddingValue(bool isFirst, NewStoreRowElementType type, bool inSale)
    {
        var (plain, sale) = type switch
        {
            NewStoreRowElementType.Large => isFirst ? FirstLarge : SecondLarge,
            NewStoreRowElementType.Medium => isFirst ? FirstMedium : SecondMedium,
            NewStoreRowElementType.Small => isFirst ? FirstSmall : SecondSmall,
            NewStoreRowElementType.Timer => (SaleTimer, SaleTimer),
            NewStoreRowElementType.MoreButton => MoreButton,
            _ => RestoreButton,
        };
        return inSale ? sale : plain;
    }
}

/// <summary>One row of the store: some cards, or one other element.</summary>
public sealed class StoreHorizontalLayoutController(NewStoreRowElementType type) : Row(BundleCards.Gap, "Products")
{
    /// <summary>
    /// Whatever is added to the row must also be entered here, or it gets no entrance and
    /// IsThereOneElement miscounts.
    /// </summary>
    private readonly List<StoreIntroAnimation> _entrances = [];
    private (int Top, int Bottom) _padding;

    public NewStoreRowElementType Type => type;

    public bool IsThereOneElement() => _entrances.Count == 1;

    /// <param name="parent">A layout inside the row; the row itself without one.</param>
    public BundleController AddNewStoreItem(BundleController card, Element? parent = null)
    {
        (parent ?? this).Add(card.Card);
        _entrances.Add(card.Viewer.StoreIntroAnimation);
        return card;
    }

    /// <summary>None when the asset can't be had, holds no card, or comes too late.</summary>
    public async Task<BundleController?> AddNewStoreItemAsync(IAsset? asset, IAssetManager assets, ILogger logger, CancellationToken token)
    {
        if (asset == null)
        {
            logger.Error("Can't add store bundle because asset is null.");
            return null;
        }

        // The token is not handed to the loader, so a cancelled load still runs to its end and is
        // dealt with afterwards.
        var loaded = (await assets.InstantiateAsync(asset, new(nameof(StoreHorizontalLayoutController)), this)).Result;
        if (!token.IsCancellationRequested && loaded?.Get<BundleController>() is { } card)
            return AddNewStoreItem(card);

        // Something was loaded but is not wanted, because of the cancellation or for lack of a
        // card. It is already a child of this row, so it has to be given back.
        if (loaded != null)
            assets.Release(loaded);
        return null;
    }

    public void AddNewStoreAnimationElement(Element element)
    {
        var entrance = new StoreIntroAnimation();
        element.Add(entrance);
        Add(element);
        _entrances.Add(entrance);
    }

    /// <summary>
    /// Top and bottom are set apart from each other, so each setter passes on the other's stored
    /// value.
    /// </summary>
    public void SetTopPadding(int top) => Pad((top, _padding.Bottom));

    public void SetBottomPadding(int bottom) => Pad((_padding.Top, bottom));

    /// <returns>The delay for what comes next.</returns>
    public float PlayIntroAnimation(float duration, float delay, float delayIncreaseRate, StoreIntroAnimation.StoreAnimationType animation, OpenStoreReason reason)
    {
        foreach (var entrance in _entrances)
        {
            // With a delay of 0.1 and a rate of 0.05, three cards start at 0.1, 0.15 and 0.2, and
            // 0.25 is returned. An empty row returns the delay unchanged.
            entrance.PlayAnimation(duration, delay, animation, reason);
            delay += delayIncreaseRate;
        }

        return delay;
    }

    private void Pad((int Top, int Bottom) padding) => (_padding, Padding) = (padding, new(0, 0, padding.Top, padding.Bottom));
}
