/*
 * Builds the store's cards without a product in them and returns the controller of each. The
 * methods for the sizes make the coin viewer, price button and window, gather them in a viewer,
 * and pass all to Assemble, which lays them on a plate, connects the button and has the services
 * injected. A card has something to sell only after InitializeBundle has been called on the
 * returned controller.
 */
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>Makes the empty cards of the store: the coins stand in a coloured window, the price on a button.</summary>
public static class BundleCards
{
    public const float RowWidth = 1029;
    public const float Gap = 27;

    internal static readonly Mould Card = Moulds.Card with { Radius = 60, Lip = 16 };

    private const string BoostersSection = "Store/BoostersSection";
    private const string TimeLimitedSection = "Store/TimeLimitedSection";
    /// <summary>
    /// Two medium cards of 501 and one gap, or three small ones of 325 and two gaps, both come to
    /// the 1029 of a row.
    /// </summary>
    private const float MediumWidth = (RowWidth - Gap) / 2;
    private const float SmallWidth = (RowWidth - 2 * Gap) / 3;
    private const float LargeWindowWidth = 400;
    private const float SectionRewardSize = 98;
    private const float SecondsForTurn = 40;

    /// <summary>A bundle that fills a row.</summary>
    /// <param name="glows">For the special offer of the revamped store.</param>
    public static BundleController Large(bool glows = false)
    {
        var (coins, price) = (new BundleCoinViewer(200, 78, isUpright: true), new BundlePriceViewer(new(440, 118)));
        var window = Window(new(LargeWindowWidth, 322), coins.View, glows);
        var (title, rewards) = (Title(54, Lettering.OneLine(54, FontWeight.Black), Palette.Plum), new BundleRewardViewer(86, 32) { Size = new(560, 130) });
        // The viewer gets names only; the Template methods at the end build what belongs to them,
        // so both sides must use the same constants.
        var sections = new DynamicSectionsViewer(BoostersSection, TimeLimitedSection);
        // Begins where the window ends: 24 from the left edge plus its width of 400, which leaves
        // 605 of the 1029. Rewards and sections have the same place under the title, so move them
        // together.
        var offer = new Slot("Offer")
        {
            Inset = new(LargeWindowWidth + 24, 0, 0, 16),
            Content =
            [
                title.At(Side.Top, 0, -16), rewards.At(Side.Top, 0, -88), new Row(6, "Sections") { Content = [sections] }.At(Side.Top, 0, -88),
                price.Button.At(Side.Bottom, 0, 16),
            ],
        };
        return Assemble(new(RowWidth, 384), new BundleViewer(window, coins, price, title, rewards, sections), price, window.At(Side.Left, 24, 8), offer);
    }

    /// <summary>Two in a row.</summary>
    public static BundleController Medium()
    {
        var (coins, price) = (new BundleCoinViewer(148, 66, isUpright: false), new BundlePriceViewer(new(340, 108)));
        var (title, rewards) = (Title(42, Lettering.On(Palette.Deep, 42), Color.White), new BundleRewardViewer(78, 30) { Size = new(MediumWidth, 120) });
        // Lowered to make room for the title, which stands inside the window here.
        coins.View.Offset = new(0, -32);
        var window = Window(new(MediumWidth - 44, 236), coins.View, glows: false);
        window.Add(title.At(Side.Top, 0, -14));
        // From the top, the window ends at 22 + 236 = 258, the rewards run from 266 to 386, and
        // the button starts at 536 - 34 - 108 = 394. A change to one height affects the others.
        return Assemble(
            new(MediumWidth, 536), new BundleViewer(window, coins, price, title, rewards, sections: null), price,
            window.At(Side.Top, 0, -22), rewards.At(Side.Top, 0, -266), price.Button.At(Side.Bottom, 0, 34));
    }

    /// <summary>Three in a row.</summary>
    public static BundleController Small() => CoinCard(new(SmallWidth, 396));

    public static BundleController CoinCard(Vector2 size)
    {
        var (coins, price) = (new BundleCoinViewer(146, 56, isUpright: true), new BundlePriceViewer(new(240, 98)));
        // The 166 are 20 above the window, 14 under it, 98 for the button and 34 below that. A
        // small card of 396 so has a window of 230.
        var window = Window(new(size.X - 40, size.Y - 166), coins.View, glows: false);
        return Assemble(size, new BundleViewerWithoutRewards(window, coins, price), price, window.At(Side.Top, 0, -20), price.Button.At(Side.Bottom, 0, 34));
    }

    /// <summary>A coin pack that fills a row, as the dynamic store has them without the revamp.</summary>
    public static BundleController CoinRow()
    {
        var (coins, price) = (new BundleCoinViewer(130, 66, isUpright: false), new BundlePriceViewer(new(320, 108)));
        var window = Window(new(560, 156), coins.View, glows: false);
        return Assemble(
            new(RowWidth, 216), new BundleViewerWithoutRewards(window, coins, price), price, window.At(Side.Left, 24, 8), price.Button.At(Side.Right, -56, 8));
    }

    /// <summary>Puts a viewer and its parts on a card, whose controller it returns.</summary>
    internal static BundleController Assemble(Vector2 size, BundleViewerBase viewer, BundlePriceViewer? buy, params ReadOnlySpan<SceneItem> parts)
    {
        var controller = new BundleController(viewer);
        var card = new Plate(Card, "Card") { Size = size, Content = [.. parts, viewer, viewer.StoreIntroAnimation, controller] };
        if (viewer is BundleViewerWithoutRewards labelled)
            card.Content = [labelled.OfferViewer.View, labelled.AdvantageViewer.View];
        buy?.Button.Clicked += controller.OnPurchaseButtonDown;
        // Comes after the controller has been put on the card, so that the walk through the tree
        // reaches its Inject.
        Container.Root?.InjectTree(card);
        return controller;
    }

    internal static Plate Window(Vector2 size, Element content, bool glows)
    {
        var rays = new Rays { Size = new(size.Y) };
        // A turn of 360 degrees in 40 seconds is 9 a second; linear, because another easing would
        // change the speed within each turn.
        rays.TurnBy(new Vector3(0, 0, 360), SecondsForTurn).Ease(Ease.Linear).Loops(-1).Unscaled();
        var window = new Plate(new(Tone.Violet) { Radius = 40 }, "Window") { Size = size, Content = [rays] };
        if (glows)
            window.Add(new Rays { Size = new(size.Y * 0.9f), EulerAngles = new(0, 0, 10), Content = [new GlowPulseView()] });
        window.Add(content);
        return window;
    }

    private static Label Title(float size, TextStyle style, Color color) => new("", "Name") { Size = new(430, size * 1.3f), Style = style, Color = color };

    [Template(BoostersSection)]
    private static SceneObject Boosters() => RewardHolders.Row(SectionRewardSize, spacing: 6, isOnPaper: true).Element;

    [Template(TimeLimitedSection)]
    private static SceneObject TimeLimited() => RewardHolders.Row(SectionRewardSize, spacing: 6, isOnPaper: true).Element;
}
