using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Store.Platform;

internal sealed class PlatformPurchaseArguments : ScreenArguments
{
    /// <param name="answer">Called once with whether the player agreed.</param>
    public PlatformPurchaseArguments(PlatformProduct product, Action<bool> answer) =>
        (Product, OnCompleteAction) = (product, () => answer(IsAgreed));

    public PlatformProduct Product { get; }

    public bool IsAgreed { get; set; }
}

/// <summary>The question that a machine's own store asks before it takes money. This one takes none, and says so.</summary>
internal sealed class PlatformPurchasePopUp : PurchasePopUp
{
    public const string Name = "PlatformPurchasePopUp";

    private readonly Label _product = new(name: "Product") { Size = new(800, 80), Style = Lettering.OneLine(60), Color = Palette.Plum };
    private readonly Label _price = new(name: "Price") { Size = new(800, 70), Style = Lettering.OneLine(48), Color = Palette.Violet };

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        if (screenArguments is not PlatformPurchaseArguments { Product: var product })
            return;
        _product.Text = StoreTexts.NameOf(product.Name);
        _price.Text = Text.Of("PLATFORM_PRICE", "", product.Price);
    }

    private void Agree()
    {
        if (LastScreenArguments is PlatformPurchaseArguments arguments)
            arguments.IsAgreed = true;
        OnCloseButtonDown();
    }

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var popUp = new PlatformPurchasePopUp();
        var promise = new Plate(Moulds.Card, "Promise")
        {
            Size = new(820, 150),
            Content = [new Label(Text.Of("PLATFORM_NOTHING_CHARGED")) { Inset = new(36, 12), Style = Lettering.Plain(42), Color = Palette.Umber }],
        };
        return MessageLayout.Build(
            popUp, Name, Text.Of("PLATFORM_TITLE"), popUp.OnCloseButtonDown,
            new Column(4) { Content = [popUp._product, popUp._price] }, promise, new BigButton(Text.Of("PLATFORM_BUY"), popUp.Agree));
    }
}
