using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Play.LevelScreen;

namespace Oravine.Game.Play.AreYouSure.Views;

/// <summary>Says that the background can be held, and puts the offer out of sight while it is.</summary>
internal sealed class AreYouSureTapToSeeTheBoardComponentView : Row
{
    private readonly PlayOnScreenDarkenerController _darkener;
    private readonly OnTapViewComponent _onTap;

    public AreYouSureTapToSeeTheBoardComponentView(PlayOnScreenDarkenerController darkener, Element offer) : base(20, "Tap to see")
    {
        (_darkener, _onTap) = (darkener, new(new TapViewElement(new CanvasGroupAccessor { CanvasGroup = offer }) { Time = 0.25f }));
        (Offset, Size, Active) = (new(0, -345), new(800, 100), false);
        Content = [new Picture("icons/hand") { Size = new(84) }, new Label(Text.Of("HOLD_TO_SEE")) { Style = Lettering.Plain(46), Color = Palette.Haze }];
        offer.Add(_onTap);
        darkener.Held += OnHeld;
    }

    public void Enable() => Active = _darkener.IsTapToSeeEnabled = true;

    public void Disable() => Active = _darkener.IsTapToSeeEnabled = false;

    private void OnHeld(bool isHeld)
    {
        if (isHeld)
            _onTap.OnTapDown();
        else
            _onTap.OnTapUp();
    }
}
