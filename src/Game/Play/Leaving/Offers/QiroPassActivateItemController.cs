using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Store.Screens;

namespace Oravine.Game.Play.Leaving.Offers;

/// <summary>The season pass as a card below a lost level. A tap opens the pop-up that sells it.</summary>
public sealed class QiroPassActivateItemController : Plate
{
    private AreYouSureBannerService _banners = null!;

    public QiroPassActivateItemController() : base(Moulds.GoldFrame, "Season pass")
    {
        (Dock, Size, Active) = (Side.Bottom, new(BundleCards.RowWidth, 260), false);
        Content =
        [
            new Picture("icons/crown") { Size = new(190), Shadow = 8 }.At(Side.Left, 40, 8),
            new Label(Text.Of("QIRO_PASS_NAME", "Season Pass")) { Size = new(390, 150), Style = Lettering.Edged(60) }.At(Side.Left, 240, 8),
            new SmallButton(Text.Of("ACTIVATE", "Activate"), OnClick, Tone.Green) { Size = new(320, 128), Spends = true }.At(Side.Right, -40, 8),
        ];
    }

    [Inject]
    public void Inject(AreYouSureBannerService banners) => _banners = banners;

    /// <summary>Shows it if the pass can be bought, and says so.</summary>
    public bool Activate() => Active = _banners.EligiblePass != null;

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
