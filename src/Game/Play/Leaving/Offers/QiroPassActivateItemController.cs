using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Play.Leaving.Offers;

/// <summary>The season pass as a card below a lost level. A tap opens the pop-up that sells it.</summary>
public sealed class QiroPassActivateItemController : Plate
{
    private readonly Label _name = new(name: "Name") { Size = new(390, 150), Style = Lettering.Edged(60) };
    private readonly Label _lives = new(name: "Lives") { Offset = new(0, 4), Size = new(80, 60), Style = Lettering.Edged(40) };
    private readonly SmallButton _button;
    private AreYouSureBannerService _banners = null!;
    private StorePasses _passes = null!;

    public QiroPassActivateItemController() : base(Moulds.GoldFrame, "Season pass")
    {
        (Dock, Size, Active) = (Side.Bottom, new(BundleCards.RowWidth, 260), false);
        _button = new(Text.Of("ACTIVATE"), OnClick, Tone.Green) { Name = "ACTIVATE", Size = new(320, 128), Spends = true };
        Content =
        [
            new Picture("icons/crown") { Size = new(190), Shadow = 8 }.At(Side.Left, 40, 8),
            new Picture("icons/heart") { Size = new(96), Shadow = 6, Content = [_lives] }.At(Side.BottomLeft, 150, 40),
            _name.At(Side.Left, 250, 8), _button.At(Side.Right, -40, 8),
        ];
    }

    [Inject]
    public void Inject(AreYouSureBannerService banners, StorePasses passes) => (_banners, _passes) = (banners, passes);

    /// <summary>Shows it if the pass can be bought, and says so.</summary>
    public bool Activate()
    {
        Active = _banners.EligiblePass != null;
        if (!Active)
            return false;
        var sellsPremium = _passes.SellsPremium;
        _name.Text = Text.Of(sellsPremium ? "PREMIUM_PASS_NAME" : "QIRO_PASS_NAME");
        _button.Text = Text.Of(sellsPremium && !_passes.IsOnlyPremium ? "UPGRADE" : "ACTIVATE");
        _lives.Text = $"{(sellsPremium ? _passes.PremiumLifeCount : LifeSystemManager.IncreasedMaxLifeCount)}";
        return true;
    }

    public void Display() => Active = true;

    public void Hide() => Active = false;

    public void OnClick()
    {
        if (_banners.EligiblePass is not { } pass)
            return;
        pass.OpenPurchasePopupFromFailScreen();
        SignalBus.Get<FailScreenPromotionBannerClickedSignal>().Invoke();
        SignalBus.Get<FailScreenQiroPassPromotionImpressionSignal>().Invoke();
    }
}
