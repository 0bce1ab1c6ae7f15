/*
 * Holds the store's pop-ups for a purchase that succeeded and one that failed, both raised to the
 * top of their layer by a common base. The first fills its picture and its list of goods from the
 * arguments at each opening, and tells other code by signal when it opens and closes. The second
 * is a fixed message.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Store;

namespace Oravine.Game.Interface.Screens.Messages;

/// <param name="coinSprite">The product's place among the pictures of coins, where it has no picture of its own.</param>
public sealed class PurchaseCompletedScreenArguments(Sprite? purchasedImageSprite = null, int coinSprite = -1, Action? onCompleteAction = null)
    : ScreenArguments(onCompleteAction)
{
    public Sprite? PurchasedImageSprite { get; } = purchasedImageSprite;

    public int CoinSprite { get; } = coinSprite;

    /// <summary>What the player has got.</summary>
    public IReadOnlyList<GiftData> Goods { get; init; } = [];
}

/// <summary>A pop-up of the store, which nothing may cover.</summary>
public abstract class PurchasePopUp : PopUp
{
    /// <summary>
    /// The largest value of a short, 32767; it ranks the canvas within the Popups layer.
    /// </summary>
    private const int HighestOrder = short.MaxValue;

    protected override bool ApplyCustomSortOrder()
    {
        (Canvas.Layer, Canvas.Order) = (SortingLayers.Popups, HighestOrder);
        return true;
    }
}

public sealed class PurchaseCompletedPopUp(Picture purchasedImage, Slot goods) : PurchasePopUp
{
    private const string DefaultPicture = "icons/gift";

    public override string GetName() => "PurchaseCompletedPopUp";

    public override void Activate(ScreenArguments? screenArguments)
    {
        // Sent before the base opens the pop-up, while the closing signal follows the base's
        // close, so the pair encloses the whole time it is up.
        SignalBus.Get<IAPCompletedPopupOpenedSignal>().Invoke();
        base.Activate(screenArguments);
        var arguments = screenArguments as PurchaseCompletedScreenArguments;
        purchasedImage.Sprite = arguments?.PurchasedImageSprite;
        // Without arguments the number is -1, as it is by default. Where Find returns null for a
        // number, the gift becomes the art.
        purchasedImage.Art = CoinPictures.Find(arguments?.CoinSprite ?? -1) ?? DefaultPicture;
        // Clears the goods of an earlier opening, which would otherwise pile up. The loop runs
        // over a copy, because destroying a child may change the list being walked.
        foreach (var last in goods.Children.ToList())
            last.Destroy();
        // True only with arguments and at least one item, which is why the arguments can be used
        // below without a check; otherwise the slot is hidden.
        goods.Active = arguments is { Goods.Count: > 0 };
        if (goods.Active)
            goods.Add(Goods.Show(arguments!.Goods, 124, 44));
    }

    public override void OnCloseButtonDown()
    {
        base.OnCloseButtonDown();
        SignalBus.Get<IAPCompletedPopupClosedSignal>().Invoke();
    }

    [Template("Screens/PurchaseCompletedPopUp")]
    private static SceneObject Build()
    {
        var image = new Picture(DefaultPicture) { Size = new(360), KeepShape = true, Shadow = 14 };
        var goods = new Slot("Goods") { Size = new(820, 190) };
        var popUp = new PurchaseCompletedPopUp(image, goods);
        return MessageLayout.Build(
            popUp, Text.Of("PURCHASE_COMPLETED_TITLE"), MessageLayout.Prize(image), MessageLayout.Message(Text.Of("PURCHASE_COMPLETED_TEXT")), goods,
            new BigButton(Text.Of("CONTINUE"), popUp.OnCloseButtonDown));
    }
}

/// <summary>
/// Reads no arguments and sends no signals of its own; the panel and the OK button both close it
/// through OnCloseButtonDown.
/// </summary>
public sealed class PurchaseFailedPopUp : PurchasePopUp
{
    public override string GetName() => "PurchaseFailedPopUp";

    [Template("Screens/PurchaseFailedPopUp")]
    private static SceneObject Build()
    {
        var popUp = new PurchaseFailedPopUp();
        return MessageLayout.Build(
            popUp, Text.Of("PURCHASE_FAILED_TITLE"), MessageLayout.Icon("icons/shop"), MessageLayout.Message(Text.Of("PURCHASE_FAILED_TEXT")),
            new BigButton(Text.Of("OK"), popUp.OnCloseButtonDown));
    }
}
