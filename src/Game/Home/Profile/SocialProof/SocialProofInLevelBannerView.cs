/*
 * Builds and animates the banner over the board, with four faces of which a show activates one.
 * PlayShowAsync fills the face for the difficulty, runs the scenario that chooses it, then the one
 * that pops the banner in, waits and fades it out. PlayHideAsync and the close button fade it
 * early. Show and hide both get their sequence from Move, which kills the one before, so they do
 * not pull at the banner together.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Home.Profile.SocialProof;

/// <summary>The player has pressed the banner's close button.</summary>
public sealed class SocialProofBannerDismissRequestedSignal : Signal;

/// <summary>The banner's face in the colours of one difficulty.</summary>
public sealed class SocialProofInLevelDifficultyView : Plate
{
    private readonly Label _messageText;

    public SocialProofInLevelDifficultyView(string name, Tone tone, string icon) : base(new(tone) { Radius = 56, Lip = 14, Drop = 10, Blur = 14 }, name)
    {
        _messageText = new(name: "Social proof message") { Inset = new(150, 120, 4, 16), Style = Lettering.On(tone, 42) };
        Inset = default;
        Content = [new Picture(icon) { Size = new(100), Shadow = 6 }.At(Side.Left, 34, 6), _messageText];
    }

    public void Initialize(SocialProofData data) => _messageText.Text = Text.Of(data.InLevelLocalizationKey ?? "", SocialProofConst.FallbackText, data.InLevelValue);
}

/// <summary>A few words over the board as a level begins. Only its close button takes taps, and it leaves by itself.</summary>
public sealed class SocialProofInLevelBannerView : Component
{
    private const float ReadingSeconds = 3;
    private const float FadeSeconds = 0.2f;

    private readonly Slot _banner;
    private readonly Look _regular;
    private readonly Look _hard;
    private readonly Look _superHard;
    private readonly Look _expert;
    private readonly Scenario _offBannerStateScenario;
    private readonly Scenario _appearScenario;
    private readonly Scenario _hideScenario;
    /// <summary>
    /// The latest motion, perhaps already over. Whoever changes the banner's state has to kill it
    /// first, or it would go on changing alpha and scale.
    /// </summary>
    private Sequence? _motion;
    /// <summary>
    /// Set by Inject, which has to run before a show or a hide has an error to log.
    /// </summary>
    private ILogger _logger = null!;

    public SocialProofInLevelBannerView()
    {
        _regular = MakeLook(new("Regular banner", Tone.Blue, "icons/star"));
        _hard = MakeLook(new("Hard banner", Tone.Orange, "icons/flame"));
        _superHard = MakeLook(new("Super hard banner", Tone.Red, "icons/flame"));
        _expert = MakeLook(new("Expert banner", Tone.Calm, "icons/crown"));
        // The scenarios are built once, but their commands call the methods anew on each run, so
        // each run gets a fresh sequence.
        _offBannerStateScenario = [new ActionCommand(_ => SwitchOff())];
        _appearScenario = [new TweenCommand(_ => Appear()) { WaitForComplete = true }];
        _hideScenario = [new TweenCommand(_ => Leave(Move())) { WaitForComplete = true }];
        var close = new CloseButton(OnDismissButtonClicked) { Name = "Dismiss", Size = new(76), Anchor = Side.Right, Offset = new(-64, 6) };
        _banner = new("Social proof banner") { Inset = default, Active = false, Content = [.. Looks.Select(look => (SceneItem)look.View), close] };
        Root = new("Social proof place")
        {
            // Between the title and the tray, so that it hides nothing of the picture.
            Dock = Side.Top, Offset = new(0, -190), Size = new(940, 118), Active = false,
            Content = [_banner, .. Looks.Select(look => (SceneItem)look.StateScenario), _offBannerStateScenario, _appearScenario, _hideScenario, this],
        };
    }

    /// <summary>Active while its play screen is.</summary>
    public Slot Root { get; }

    /// <summary>
    /// Reads the four fields at the moment of the call, so the constructor may use it only after
    /// all of them are set.
    /// </summary>
    private Look[] Looks => [_regular, _hard, _superHard, _expert];

    [Inject]
    public void Inject(ILogger logger) => _logger = logger;

    /// <summary>Ends when the banner has come and gone. A cancellation ends only the wait.</summary>
    public async Task PlayShowAsync(SocialProofData data, LevelDifficulty difficulty, CancellationToken externalCt)
    {
        var (view, stateScenario) = LookOf(difficulty);
        view.Initialize(data);
        // The wait ends when the caller cancels or when this view is destroyed, whichever comes
        // first.
        using var linked = CancellationTokenSource.CreateLinkedTokenSource(externalCt, DestroyToken);
        try
        {
            // The face has to be chosen before the banner appears, or it would pop in with the
            // face of an earlier show.
            await stateScenario.ExecuteCommands().WaitAsync(linked.Token);
            await _appearScenario.ExecuteCommands().WaitAsync(linked.Token);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // Cancellation is left to the caller, who answers it with PlayHideAsync. Other
            // failures end here, so the caller sees a normal end.
            _logger.Error($"Social proof in-level UI failed during show. {e.Message}", SocialProofConst.LogTag);
        }
    }

    public async Task PlayHideAsync()
    {
        try
        {
            await _hideScenario.ExecuteCommandsSafe().WaitAsync(DestroyToken);
        }
        catch (OperationCanceledException)
        {
            // The banner has gone with its screen.
        }
        catch (Exception e)
        {
            _logger.Error($"Social proof in-level UI failed during hide. {e.Message}", SocialProofConst.LogTag);
        }
    }

    /// <summary>
    /// A screen that is switched on again may still have a banner halfway through its motion; this
    /// takes it away.
    /// </summary>
    protected override void OnEnable() => _offBannerStateScenario.ExecuteSafe();

    private void OnDismissButtonClicked()
    {
        // The fade starts here without relying on a listener. When the banner action hears the
        // signal it calls PlayHideAsync too, and Move then replaces this fade with the second one.
        PlayHideAsync().Forget(SocialProofConst.LogTag);
        SignalBus.Get<SocialProofBannerDismissRequestedSignal>().Invoke();
    }

    private Look LookOf(LevelDifficulty difficulty) => difficulty switch
    {
        LevelDifficulty.Hard => _hard,
        LevelDifficulty.SuperHard => _superHard,
        LevelDifficulty.Expert => _expert,
        _ => _regular,
    };

    private Look MakeLook(SocialProofInLevelDifficultyView view) => new(view, [new ActionCommand(_ => Choose(view))]);

    /// <summary>
    /// Sets all four faces and not just the chosen one, so that the face of an earlier show goes
    /// off.
    /// </summary>
    private void Choose(SocialProofInLevelDifficultyView view)
    {
        foreach (var look in Looks)
            look.View.Active = look.View == view;
    }

    private void SwitchOff()
    {
        _motion?.Kill();
        _banner.Active = false;
    }

    /// <summary>
    /// Alpha and scale are reset first, because an earlier fade leaves alpha at 0 and the pop has
    /// to grow from nothing.
    /// </summary>
    private Sequence Appear()
    {
        (_banner.Active, _banner.Alpha, _banner.Scale) = (true, 1, Vector3.Zero);
        // The pop takes 0.35 seconds, the reading 3 and the fade 0.2, so an undisturbed banner is
        // gone after 3.55 seconds.
        return Leave(Move().Append(_banner.ScaleTo(1, 0.35f).Ease(Ease.OutBack)).Interval(ReadingSeconds));
    }

    /// <summary>
    /// Appends the same ending to whatever it is given: a full show from Appear, or an empty
    /// sequence for an early hide.
    /// </summary>
    private Sequence Leave(Sequence motion) => motion.Append(_banner.FadeTo(0, FadeSeconds)).Callback(() => _banner.Active = false);

    private Sequence Move()
    {
        _motion?.Kill();
        return _motion = new Sequence().Unscaled().For(this).LinkTo(this);
    }

    private sealed record Look(SocialProofInLevelDifficultyView View, Scenario StateScenario);
}
