using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Play.Winning;

/// <summary>The one thing to do next. It arrives last, with a burst of light, and can be pressed when that is over.</summary>
public sealed class WinScreenContinueButtonController : Element
{
    private const float FirstBurstTime = 0.28f;
    private const float SecondBurstTime = 0.6f;
    private const float ReadyTime = 1;
    private const int SecondBurst = 14;

    private readonly BigButton _newLevelButton;
    private readonly ParticleSystem _burst = new()
    {
        Bursts = [new(0, 28)], Shape = new BoxShape(new(560, 150, 0), new(0, 1, 0)), Life = (0.4f, 0.8f), StartSpeed = (120, 380), Drag = 2, StartSize = (18, 42), PlaysOnEnable = false,
        StartColor = Palette.Cream, SizeOverLife = Curve.Linear(0, 1, 1, 0),
    };

    public WinScreenContinueButtonController() : base("Continue")
    {
        Size = new(680, 224);
        _newLevelButton = new("", () => Clicked?.Invoke()) { Size = Size, Content = [new SeenFirst()] };
        Content = [new ParticleElement(_burst), _newLevelButton];
    }

    public event Action? Clicked;

    /// <summary>Lets go of a press that was still seen when it was last put away.</summary>
    public void Activate()
    {
        Tweens.Kill(this);
        Tweens.Kill(_newLevelButton);
        _newLevelButton.Scale = Vector3.One;
    }

    /// <param name="buttonText">The text's key.</param>
    public void Prepare(string buttonText, bool buttonVisible)
    {
        (_newLevelButton.Text, _newLevelButton.Name) = (Text.Of(buttonText), buttonText);
        (Active, Alpha, CatchesTaps) = (buttonVisible, 0, false);
    }

    public void StartAnimation()
    {
        SoundManager.Instance?.PlaySoundFx(SoundFxType.ShineButtonPlay);
        this.PopIn();
        Tween.Call(ReadyTime, () => CatchesTaps = true).Unscaled().Of(_burst);
        Tween.Call(FirstBurstTime, () => _burst.Play()).Unscaled().Of(_burst);
        Tween.Call(SecondBurstTime, () => _burst.Emit(SecondBurst)).Unscaled().Of(_burst);
    }

    public void Deactivate()
    {
        CatchesTaps = false;
        Tweens.Kill(_burst);
        _burst.Stop(clear: true);
    }
}
