using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.LevelScreen;

/// <summary>
/// The dark over a lost board. While it is held, only the edges stay dark, so that the player sees what is left.
/// </summary>
public sealed class PlayOnScreenDarkenerController : Element, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    private const float DarkAlpha = 0.8f;
    private const float VignetteAlpha = 0.8f;
    private const float TransitionTimeToVignette = 0.5f;
    private const float TransitionTimeToDark = 0.25f;

    private readonly Picture _vignette = new(Pictures.Get("backgrounds/vignette", 256)) { Inset = default, Alpha = 0 };
    private readonly Picture _dark = new(name: "Dark") { Inset = default, Alpha = 0, Color = Palette.Dim.WithAlpha(1) };
    private IConfigDefaultsService _configDefaults = null!;
    private BoosterInputService _boosterInput = null!;
    private Sequence? _darkeningSequence;
    private bool _isPressing;
    private bool _isFingerOnBoard;

    public PlayOnScreenDarkenerController() : base("Darkener")
    {
        (Inset, Tappable) = (default, true);
        Content = [_vignette, _dark];
    }

    /// <summary>Raised when the board is held (true), and when the finger lets go or leaves.</summary>
    public event Action<bool>? Held;

    /// <summary>Whether holding does anything yet.</summary>
    public bool IsTapToSeeEnabled { get; set; }

    [Inject]
    public void Inject(IConfigDefaultsService configDefaults, BoosterInputService boosterInput) => (_configDefaults, _boosterInput) = (configDefaults, boosterInput);

    /// <summary>The newer pop-up leaves the input alone.</summary>
    public void EnableInput(bool enable)
    {
        if (_configDefaults.GetToggle(AreYouSureConst.Toggle, false))
            return;
        SignalBus.Get<EnableUserInputSignal>().Invoke(enable);
        _boosterInput.SetEnabledAll(enable);
    }

    public void Darken(float seconds)
    {
        EnableInput(true);
        Deactivate();
        Change(seconds, DarkAlpha, 0, Ease.OutQuad);
    }

    public void TransitToVignette() => Change(TransitionTimeToVignette, 0, VignetteAlpha, Ease.Linear);

    public void TransitToDark() => Change(TransitionTimeToDark, DarkAlpha, 0, Ease.Linear);

    public void Deactivate()
    {
        _darkeningSequence?.Kill();
        (_dark.Alpha, _vignette.Alpha, _isPressing, IsTapToSeeEnabled) = (0, 0, false, false);
    }

    public void OnPointerDown(PointerEvent e) => Press(_isFingerOnBoard = true);

    public void OnPointerUp(PointerEvent e) => Press(_isFingerOnBoard = false);

    /// <summary>A finger that slid off to a button and comes back holds the board again.</summary>
    public void OnPointerEnter(PointerEvent e) => Press(_isFingerOnBoard);

    public void OnPointerExit(PointerEvent e) => Press(false);

    private void Press(bool isPressing)
    {
        if (_isPressing == isPressing || (isPressing && !IsTapToSeeEnabled))
            return;
        _isPressing = isPressing;
        if (isPressing)
            TransitToVignette();
        else
            TransitToDark();
        Held?.Invoke(isPressing);
    }

    private void Change(float seconds, float dark, float vignette, Ease ease)
    {
        _darkeningSequence?.Kill();
        _darkeningSequence = new Sequence().Unscaled().Of(this)
            .Insert(0, _dark.FadeTo(dark, seconds).Ease(ease))
            .Insert(0, _vignette.FadeTo(vignette, seconds).Ease(ease));
    }
}
