using System.Numerics;
using Oravine.Engine.Graphics;
using Oravine.Engine.Injection;
using Oravine.Engine.Input;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Maths;
using Oravine.Engine.Motion;
using Oravine.Engine.Scenes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Queue;
using Oravine.Game.Puzzle.View.Toys;
using Path = Oravine.Engine.Motion.Path;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>
/// A firework in the queue. It lies asleep until it heads its column; tapped there, or picked with the claw, it flies
/// over the board and explodes.
/// </summary>
public sealed class VedevIvuveFireworkMachineView(SceneObject rocket, SceneObject shadow, MeshRenderer body, ParticleSystem sparks)
    : VedevIvuveQueueItemView
{
    private const string LogTag = "VedevIvuveFirework";
    private const float Size = 1.2f;
    private const float ActiveSize = 1.4f;
    private const float ExplosionSeconds = 0.5f;

    // The rocket keeps its direction for the first part of its way.
    private const float TurnsFrom = 0.2f;
    private const float OverTarget = 0.001f;

    private static readonly int OutlineSlot = QueueToys.Firework.Materials.Count;

    private ILogger? _logger;
    private Tween? _launch;
    private bool _isPropellerActive;
    private bool _isClawActive;
    private bool _isLaunching;

    [Template("Puzzle/Firework")]
    public static SceneObject BuildView()
    {
        var body = new MeshRenderer(QueueToys.Firework.Mesh, [.. QueueToys.Firework.Materials, null!]);
        var sparks = new ParticleSystem
        {
            IsLocal = false, Maximum = 80, Shape = new ConeShape(89), Life = (0.35f, 0.7f), StartSpeed = (4f, 13f), StartSize = (0.2f, 0.5f),
            Drag = 2, Gravity = new(0, -8, 0),
            StartColor = new Gradient((0, Palette.Red), (0.25f, Palette.Yellow), (0.5f, Palette.Green), (0.75f, Palette.Blue), (1, Palette.Pink)),
        };
        var shadow = GroundShadow.Build(1.3f);
        var rocket = new SceneObject("Rocket")
        {
            shadow, new SceneObject("Body") { Position = new(0, 0, 0.12f), Content = [body] }, Breaking.Crumbs(sparks),
        };
        return new("Firework")
        {
            rocket, new HitBox(new(1.5f, 0.8f, 1.7f), new Vector3(0, 0.4f, 0)),
            new VedevIvuveFireworkMachineView(rocket, shadow, body, sparks),
        };
    }

    [Inject]
    public void Inject(ILogger logger) => _logger = logger;

    public override void OnSelected()
    {
        if (_isPropellerActive)
            Level.Container.TryResolve<IVibrationManager>()?.VibrateSelection();
        else
            base.OnSelected();
    }

    /// <summary>The answer to a tap that may not launch it.</summary>
    public void ShowSelectionDenied() => rocket.Rattle(14);

    /// <summary>The claw may pick it.</summary>
    public void ShowClawActiveState()
    {
        _isClawActive = true;
        if (!_isLaunching)
            ShowState();
    }

    public void HideClawActiveState()
    {
        _isClawActive = false;
        if (!_isLaunching)
            ShowState();
    }

    public void OnClawPicked() => SetOutline(null);

    /// <summary>While the propeller lets the player pick a shooter, taps do nothing here.</summary>
    public void SetPropellerActive(bool isActive) => _isPropellerActive = isActive;

    /// <summary>
    /// Flies in an arc to a place in the world, calls back and explodes. A flight that is cancelled calls nobody.
    /// </summary>
    public async Task PlayLaunchAnimationAsync(Vector3 target, Action? onArrival, CancellationToken token)
    {
        _isLaunching = true;
        var sounds = Level.Configuration;
        try
        {
            SetOutline(null);
            sounds.FireworkLaunchSound.Play();
            await Level.Animations.PlayUnpausableByBoosters(_launch = FlyTo(target)).Completion(token);
            sounds.FireworkExplosionSound.Play();
            onArrival?.Invoke();
            body.Enabled = shadow.Active = false;
            sparks.Emit(70);
            await Tween.Call(ExplosionSeconds).Of(rocket).Finished(token);
        }
        catch (OperationCanceledException)
        {
            StopFlight();
            _logger?.Warning("Firework launch animation cancelled", LogTag);
        }
        finally
        {
            _isLaunching = false;
        }
    }

    protected override void ApplyColorMaterial() { }

    protected override void OnInitialize()
    {
        body.Enabled = shadow.Active = true;
        ShowState();
    }

    protected override void OnCleanup()
    {
        StopFlight();
        (rocket.Position, rocket.Rotation) = (Vector3.Zero, Quaternion.Identity);
        SetOutline(null);
        (_isPropellerActive, _isClawActive, _isLaunching) = (false, false, false);
    }

    protected override void OnBecameHead()
    {
        ShowState();
        rocket.Rattle(10);
    }

    protected override void SubscribeToSignals()
    {
        base.SubscribeToSignals();
        SignalBus.Get<VedevIvuveMachineClickDeniedSignal>().Subscribe(OnClickDenied);
    }

    protected override void UnsubscribeFromSignals()
    {
        base.UnsubscribeFromSignals();
        SignalBus.Get<VedevIvuveMachineClickDeniedSignal>().Unsubscribe(OnClickDenied);
    }

    private void OnClickDenied(int machineId, MachineClickDeniedReason reason)
    {
        if (machineId == EntityId)
            ShowSelectionDenied();
    }

    private void ShowState()
    {
        SetOutline(_isClawActive ? Level.Configuration.ColorConfiguration.MachineSelectOutlineMaterial : null);
        Tweens.Kill(rocket);
        rocket.ScaleTo(IsAtHead || _isClawActive ? ActiveSize : Size, 0.25f).Ease(Ease.OutBack);
    }

    private void SetOutline(Material? outline) => body.SetMaterial(OutlineSlot, outline);

    private Tween FlyTo(Vector3 target)
    {
        var settings = Level.Configuration.FireworkAnimationsConfiguration;
        var start = rocket.WorldPosition;
        var path = new Path([start, ((start + target) / 2) with { Y = settings.ArcPeakHeight }, target]);
        return Tween.To(0f, 1f, settings.LaunchDuration, t =>
        {
            rocket.WorldPosition = path.At(t);
            var way = (target - rocket.WorldPosition) with { Y = 0 };
            if (t >= TurnsFrom && way.LengthSquared() >= OverTarget)
                rocket.WorldRotation = Rotations.Look(way);
        }).Ease(settings.LaunchAnimationCurve).Of(rocket);
    }

    private void StopFlight()
    {
        _launch?.Kill();
        _launch = null;
        Tweens.Kill(rocket);
    }
}
