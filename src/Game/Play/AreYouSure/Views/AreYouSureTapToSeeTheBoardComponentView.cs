using Oravine.Game.Base.Common;
using Oravine.Game.Play.LevelScreen;

namespace Oravine.Game.Play.AreYouSure.Views;

/// <summary>Says that the background can be held, and puts the offer out of sight while it is.</summary>
internal sealed class AreYouSureTapToSeeTheBoardComponentView : Row
{
    private readonly PlayOnScreenDarkenerController _darkener;
    private readonly Element _offer;

    public AreYouSureTapToSeeTheBoardComponentView(PlayOnScreenDarkenerController darkener, Element offer) : base(20, "Tap to see")
    {
        (_darkener, _offer) = (darkener, offer);
        (Offset, Size, Active) = (new(0, -345), new(800, 100), false);
        Content = [new Picture("icons/hand") { Size = new(84) }, new Label(Text.Of("HOLD_TO_SEE")) { Style = Lettering.Plain(46), Color = Palette.Haze }];
        darkener.Held += OnHeld;
    }

    public void Enable() => Active = _darkener.IsTapToSeeEnabled = true;

    public void Disable() => Active = _darkener.IsTapToSeeEnabled = false;

    private void OnHeld(bool isHeld)
    {
        Tweens.Kill(_offer);
        _offer.FadeTo(isHeld ? 0 : 1, 0.25f).Unscaled();
        if (isHeld)
            SignalBus.Get<HoldToSeeTheBoardClickedSignal>().Invoke();
    }
}
