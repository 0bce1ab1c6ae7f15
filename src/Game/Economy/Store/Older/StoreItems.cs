using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Economy.Store.Older;

/// <summary>One product's row in the older store.</summary>
public interface IStoreItemView
{
    void Initialize(InAppModel inAppModel, Color background, string? coinSprite, StoreController storeController);

    void UpdateInAppModel(InAppModel inAppModel);

    /// <summary>Hides it, and gives its place up.</summary>
    void CloseModel();
}

/// <summary>A row of coins, with a button that buys them or one that earns them with videos.</summary>
public class StoreItem : Plate, IStoreItemView
{
    private const float CoinPackHeight = 207.97f;

    private static readonly NumberFormatInfo Dotted = new() { NumberGroupSeparator = "." };

    private readonly Plate _backgroundImage = new(new(Tone.Blue) { Radius = 40 }, "Window") { Dock = Side.TopLeft, Offset = new(22, -20), Size = new(590, 152) };
    private readonly Picture _coinImage = new(name: "Pile") { Dock = Side.Left, Offset = new(24, 0), Size = new(136), KeepShape = true, Shadow = 6 };
    private readonly Column _numbers;
    private readonly BundleSaleViewer _sale;
    private readonly Badge _specialOfferImage = new(Text.Of("SPECIAL OFFER")) { Anchor = Side.Top, Offset = new(0, 4) };
    private readonly InAppPurchaseButtonMono _inAppButton = new();
    private readonly InAppWithRewardedButtonMono _inAppWithRewardedButtonMono = new();
    private StoreController _storeController = null!;

    public StoreItem() : base(BundleCards.Card)
    {
        Size = new(BundleCards.RowWidth, CoinPackHeight);
        _sale = new(42, CoinAmountText);
        _numbers = new(-6, "Numbers") { Offset = new(70, 0), Content = [_sale.OldCoinAmount, CoinAmountText] };
        _backgroundImage.Content = [_coinImage, _numbers];
        Content =
        [
            _backgroundImage, _inAppButton.Button.At(Side.TopRight, -44, -42), _inAppWithRewardedButtonMono.Button.At(Side.TopRight, -44, -42),
            _inAppWithRewardedButtonMono, _specialOfferImage,
        ];
    }

    protected Label CoinAmountText { get; } = new("", "Coins") { Style = Lettering.On(Palette.Deep, 64) };

    protected Label OldCoinAmount => _sale.OldCoinAmount;

    public void Initialize(InAppModel inAppModel, Color background, string? coinSprite, StoreController storeController)
    {
        (_backgroundImage.Mould, _coinImage.Art, _storeController) = (new(Tone.Of(background)) { Radius = 40, Lip = 0 }, coinSprite, storeController);
        UpdateInAppModel(inAppModel);
    }

    public virtual void UpdateInAppModel(InAppModel inAppModel)
    {
        var coins = StoreData.GoodsOf(inAppModel, promisedCoins: null).Find(gift => gift.giftType == GiftType.Coin)?.amount ?? 0;
        (Name, Active) = (inAppModel.id ?? "", inAppModel.availableToPurchase);
        (OldCoinAmount.Active, OldCoinAmount.Text, CoinAmountText.Text) = (coins > inAppModel.coin, Number(inAppModel.coin), Number(coins));
        _specialOfferImage.Active = inAppModel.isSpecialOffer && !StoreData.PlayerActivityTrackRecord.inSale;
        _inAppButton.Initialize(_storeController, inAppModel, _coinImage.Art, coins);
        _inAppWithRewardedButtonMono.Initialize(_storeController, inAppModel);
    }

    public void CloseModel() => Active = false;

    protected void MakeTall(float height)
    {
        Size = Size with { Y = height };
        (_backgroundImage.Size, _coinImage.Size, _numbers.Offset) = (new(590, 350), new(270), new(130, 0));
    }

    private static string Number(int coins) => coins.ToString("#,0", Dotted);
}

/// <summary>A row of coins with a name and boosters below them.</summary>
public class StoreBundleItem : StoreItem
{
    private readonly Label _headerText = new("", "Name") { Size = new(420, 130), Style = Lettering.Plain(54), Color = Palette.Plum };
    private readonly Slot _boosters = new("Boosters") { Size = new(560, 150) };

    public StoreBundleItem()
    {
        MakeTall(600);
        Content = [_headerText.At(Side.BottomRight, -20, 50), _boosters.At(Side.BottomLeft, 36, 36)];
    }

    public override void UpdateInAppModel(InAppModel inAppModel)
    {
        base.UpdateInAppModel(inAppModel);
        _headerText.Text = StoreTexts.NameOf(inAppModel.name);
        _boosters.DestroyChildren();
        _boosters.Add(Goods.Show(StoreData.GoodsOf(inAppModel).Where(IsListed), 96, 36));
    }

    protected virtual bool IsListed(GiftData gift) => gift.giftType is not (GiftType.Coin or GiftType.LimitlessLife);
}

/// <summary>A bundle that also brings time without a limit on lives.</summary>
public sealed class StoreLifeBundleItem : StoreBundleItem
{
    protected override bool IsListed(GiftData gift) => gift.giftType != GiftType.Coin;
}

/// <summary>The row that takes the adverts away.</summary>
public sealed class StoreNoAdsItem : StoreItem
{
    public override void UpdateInAppModel(InAppModel inAppModel)
    {
        base.UpdateInAppModel(inAppModel);
        (OldCoinAmount.Active, CoinAmountText.Text) = (false, Text.Of("REMOVE_ADS"));
    }
}

/// <summary>The older season pass; its button leads to the pass's own pop-up.</summary>
public sealed class QiroPassStoreItem : Plate, IStoreItemView
{
    private const int PassLives = 8;

    private readonly StorePasses _passes;
    private readonly Label _qiroPassName = new("", "Name") { Offset = new(-130, 40), Size = new(380, 70), Style = Lettering.OneLine(54, FontWeight.Black), Color = Palette.Plum };
    private readonly Label _lifeText = new("", "Lives") { Offset = new(-130, -30), Size = new(380, 56), Style = Lettering.OneLine(40), Color = Palette.Umber };
    private readonly SmallButton _activateButton;

    public QiroPassStoreItem(StorePasses passes) : base(BundleCards.Card, "Pass")
    {
        (_passes, Size) = (passes, new(BundleCards.RowWidth, 208));
        _activateButton = new(Text.Of("ACTIVATE"), OnActivate, Tone.Yellow) { Name = "Buy pass", Size = new(320, 108) };
        Content = [new Picture("icons/ticket") { Size = new(150), KeepShape = true }.At(Side.Left, 30, 6), _qiroPassName, _lifeText, _activateButton.At(Side.Right, -44, 8)];
    }

    public void Initialize(InAppModel inAppModel, Color background, string? coinSprite, StoreController storeController)
    {
        _qiroPassName.Text = Text.Of(_passes.SellsPremium ? "PREMIUM_PASS_NAME" : "QIRO_PASS_NAME");
        _lifeText.Text = Text.Of("STORE_PASS_LIVES", "", _passes.SellsPremium ? _passes.PremiumLifeCount : PassLives);
    }

    public void UpdateInAppModel(InAppModel inAppModel) => _activateButton.Text = _passes.OlderPrice;

    public void CloseModel() => Active = false;

    public void OnActivate() => _passes.OpenOlderPurchasePopUp(onComplete: null, QiroPassPurchasePopUpOpenReason.Store, openStoreReason: null);
}
