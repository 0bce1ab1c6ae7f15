using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Store.Older;

/// <summary>Makes one more offer to who leaves the older store and has never bought anything.</summary>
public static class StoreReturnController
{
    public static void TryToShowStoreReturnPopUp()
    {
        if (StoreReturnConfigData.ShouldShow())
            UIContainer.Instance!.ScreenManager.OpenScreen(StoreReturnPopUp.Name);
    }
}

/// <summary>Lets the store of the machine know that offer's product.</summary>
public sealed class StoreReturnProduct : IProductSource
{
    public IEnumerable<InAppModel> Products => [StoreReturnConfigData.Instance.model.inAppModel];

    public void Restore(InAppModel product, PlatformPurchase purchase) => StoreData.ApplyPurchase(product, useQueue: false, purchase.PromisedCoins);
}

/// <summary>Shows the goods of a product.</summary>
public abstract class InAppModelViewer() : Element("Product")
{
    /// <summary>The picture for the thanks.</summary>
    public string? OnSuccessSprite { get; protected set; }

    protected Element? GiftDataLayout { get; set; }

    public void Initialize(InAppModel model)
    {
        DestroyGiftDataViewerContent();
        Add(GiftDataLayout = PrefabContainerManager.GetGiftDataLayoutPrefabByInAppType(model.inAppType)());
        SetGiftDataList(model.ConvertInAppModelToGiftDataDictionary());
    }

    public void DestroyGiftDataViewerContent()
    {
        GiftDataLayout?.Destroy();
        GiftDataLayout = null;
    }

    protected abstract void SetGiftDataList(Dictionary<GiftDataKey, GiftData> giftDataList);
}

/// <summary>The goods side by side, each in the viewer of its kind.</summary>
public sealed class StoreReturnInAppModelViewer : InAppModelViewer
{
    protected override void SetGiftDataList(Dictionary<GiftDataKey, GiftData> giftDataList)
    {
        foreach (var (key, gift) in giftDataList)
        {
            var viewer = PrefabContainerManager.GetGiftDataViewerPrefabByGiftDataKey(key)();
            viewer.Initialize(gift, OnSuccessSprite = GiftLook.IconOf(gift));
            GiftDataLayout!.Add(viewer);
        }
    }
}

/// <summary>The offer itself.</summary>
public sealed class StoreReturnPopUp : PopUp
{
    public const string Name = "StoreReturnPopUp";

    private readonly Label _nameText = MessageLayout.Message();
    private readonly StoreReturnInAppModelViewer _viewer = new() { Size = new(860, 200) };
    private readonly BigButton _purchaseButton;
    private IIapService _products = null!;

    private StoreReturnPopUp() => _purchaseButton = new("", OnPurchaseButtonDown) { Name = "Buy offer" };

    private static InAppModel Offer => StoreReturnConfigData.Instance.model.inAppModel;

    [Inject]
    public void Inject(IIapService products) => _products = products;

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _viewer.Initialize(Offer);
        (_nameText.Text, _purchaseButton.Text) = (StoreTexts.NameOf(Offer.name), (_products.GetInAppModel(Offer.id ?? "") ?? Offer).price ?? "");
        StoreReturnData.Shown();
    }

    private void OnPurchaseButtonDown() => _products.BuyProduct(new(Offer.id ?? "")
    {
        PromisedCoins = Offer.coin,
        onSuccessSprite = _viewer.OnSuccessSprite is { } art ? Pictures.Get(art, 360) : null,
        onPurchaseSuccessAction = () =>
        {
            StoreData.ApplyPurchase(Offer, useQueue: false, Offer.coin);
            OnCloseButtonDown();
        },
    });

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var popUp = new StoreReturnPopUp();
        return MessageLayout.Build(popUp, Text.Of("STORE_RETURN_TITLE"), MessageLayout.Prize("icons/gift"), popUp._nameText, popUp._viewer, popUp._purchaseButton);
    }
}
