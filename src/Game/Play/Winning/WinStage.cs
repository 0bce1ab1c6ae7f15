using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Play.Winning;

/// <summary>What all win screens stand on: turning rays and confetti, behind parts that make way for a chest and come back.</summary>
public sealed class WinStage : Element
{
    /// <summary>Where the button that leads on stands, and below it the offer of a video.</summary>
    internal const float ButtonTop = -1935;
    internal const float OfferTop = ButtonTop - 224 - 50;

    private const float LongestWaitForCurtain = 2;

    private readonly Celebration _celebration;
    private readonly ConfettiRain _confetti = new();
    private IAdsManager _ads = null!;
    private Tween? _turning;

    /// <param name="lightHeight">How far above the display's middle the rays meet.</param>
    public WinStage(float lightHeight) : base("Stage")
    {
        (Inset, _celebration) = (default, new(lightHeight));
        Content = [_celebration, Backdrop, _confetti, Parts];
    }

    /// <summary>For buttons that take the taps beside everything else.</summary>
    public Slot Backdrop { get; } = new("Backdrop") { Inset = default };

    /// <summary>As large as a narrow window.</summary>
    public Slot Parts { get; } = new("Content") { Size = new(Display.Width, Display.Height) };

    public bool IsOpen { get; private set; }

    private static WinScreenLifeSystemAnimationsConfigSo Times => WinScreenLifeSystemAnimationsConfigSo.Default;

    [Inject]
    public void Inject(IAdsManager ads) => _ads = ads;

    public void Open()
    {
        (IsOpen, Parts.Alpha) = (true, 1);
        MusicManager.Instance?.StopGameMusic();
        _ads.HideBanner();
        _confetti.Play();
        _turning?.Kill();
        _turning = _celebration.Rays.TurnBy(new(0, 0, 360), 90).Ease(Ease.Linear).Loops(-1).Unscaled();
    }

    public void Close()
    {
        if (!IsOpen)
            return;
        IsOpen = false;
        Tweens.Kill(this);
        _turning?.Kill();
        _confetti.Stop();
        _ads.ShowBanner();
    }

    public void FadeOut() => Fade(0, Times.ScreenCanvasGroupFadeOutDuration);

    public void FadeIn() => Fade(1, Times.ScreenCanvasGroupFadeInDuration);

    /// <summary>Goes on at once, or shortly after the player has come back from a chest. Not at all when the screen has closed meanwhile.</summary>
    public void ComeBack(bool isChestOpen, Action next)
    {
        if (!IsOpen)
            return;
        if (!isChestOpen)
        {
            next();
            return;
        }

        Tween.Call(Times.ChestReturnScreenFadeInDelay, FadeIn).Unscaled().Of(this);
        Tween.Call(Times.ChestReturnAnimationsContinueDelay, next).Unscaled().Of(this);
    }

    /// <summary>For a screen that leads home: until the curtain hides it, it hides the empty board.</summary>
    public static async Task WaitForCurtain()
    {
        var (game, timeUp) = (ServiceLocator.Get<IGameStateManager>()!, Wait.UnscaledSeconds(LongestWaitForCurtain));
        var level = game.GameState;
        await Wait.Until(() => game.GameState != level || timeUp.IsCompleted);
    }

    private void Fade(float alpha, float seconds)
    {
        Tweens.Kill(Parts);
        Parts.FadeTo(alpha, seconds).Unscaled();
    }
}

/// <summary>The cup on its podium, on whose front the earnings are written.</summary>
public sealed class WinTrophy : Element
{
    public WinTrophy() : base("Trophy")
    {
        (Dock, Offset, Size) = (Side.Top, new(0, -550), new(680, 960));
        Content = [new Picture("celebration/podium") { Dock = Side.Top, Offset = new(0, -562), Size = new(600, 370) }, Cup, Earnings];
    }

    public Picture Cup { get; } = new("icons/cup-grand")
    {
        Size = new(680), Dock = Side.Top,
        Content = [Marks.Sparkle(-210, 270, 84), Marks.Sparkle(230, 310, 56), Marks.Sparkle(210, -130, 60), Marks.Sparkle(-250, -110, 44)],
    };

    public Row Earnings { get; } = new(0, "Earnings") { Anchor = Side.Top, Offset = new(0, -806) };
}
