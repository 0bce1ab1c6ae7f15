using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Play.Winning;

/// <summary>The one thing to do next. It arrives last, with a burst of light, and can be pressed from then on.</summary>
public sealed class WinScreenContinueButtonController : Element
{
    private readonly BigButton _newLevelButton;
    private readonly ParticleSystem _burst = new()
    {
        Bursts = [new(0, 28)], Shape = new BoxShape(new(560, 150, 0), new(0, 1, 0)), Life = (0.4f, 0.8f), StartSpeed = (120, 380), Drag = 2, StartSize = (18, 42), PlaysOnEnable = false,
        StartColor = Palette.Cream, SizeOverLife = Curve.Linear(0, 1, 1, 0),
    };

    public WinScreenContinueButtonController() : base("Continue")
    {
        Size = new(680, 224);
        _newLevelButton = new("", () => Clicked?.Invoke()) { Size = Size };
        Content = [new ParticleElement(_burst), _newLevelButton];
    }

    public event Action? Clicked;

    /// <param name="buttonText">The text's key.</param>
    public void Prepare(string buttonText, bool isVisible)
    {
        (_newLevelButton.Text, _newLevelButton.Name) = (Text.Of(buttonText), buttonText);
        (Active, Alpha, CatchesTaps) = (isVisible, 0, false);
    }

    public void StartAnimation()
    {
        SoundManager.Instance?.PlaySoundFx(SoundFxType.ShineButtonPlay);
        CatchesTaps = true;
        this.PopIn();
        _burst.Play();
    }

    public void Deactivate()
    {
        CatchesTaps = false;
        _burst.Stop(clear: true);
    }
}
