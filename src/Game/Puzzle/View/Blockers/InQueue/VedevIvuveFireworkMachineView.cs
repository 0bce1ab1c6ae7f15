/*
 * Shows a firework in the queue, its outline while the claw is out, and its flight to a cell of
 * the board. OnInitialize, OnBecameHead and the claw signals go through ShowState, which derives
 * outline and size from _isClawActive and IsAtHead. A tap that may count goes to the base class;
 * the launch signal for this entity starts Launch, which flies the rocket to its target and ends
 * in Explode. From then on _isLaunching keeps the resting look out of the way, until OnCleanup
 * resets the flags, the rocket and the outline.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.View.Queue;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>
/// A firework in the queue. It lies asleep until it heads its column; tapped there, or picked with the claw, it flies
/// over the board and explodes.
/// </summary>
public sealed class VedevIvuveFireworkMachineView(SceneObject rocket, SceneObject shadow, MeshRenderer body, ParticleSystem sparks)
    : VedevIvuveQueueItemView
{
    private const float Size = 1.2f;
    private const float ActiveSize = 1.4f;

    // The rocket keeps its direction for the first part of its way.
    private const float TurnsFrom = 0.2f;
    /// <summary>
    /// Compared with a squared length: 0.001 stands for a distance of about 0.03.
    /// </summary>
    private const float OverTarget = 0.001f;

    /// <summary>
    /// One past the toy's own materials, which is the null entry that BuildView appends: with two
    /// materials, slot 2.
    /// </summary>
    private static readonly int OutlineSlot = QueueToys.Firework.Materials.Count;

    private readonly Subscriptions _subscriptions = new();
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

    /// <summary>Behind others it only wiggles. While the propeller is out, a tap is felt and does nothing.</summary>
    public override void OnSelected()
    {
        // Tested first, so the pause wins even at the head; without a vibration manager the tap
        // does nothing. The rattle is left for a firework behind others while taps are open. With
        // taps closed the base class decides.
        if (Level.Container.Resolve<BoardClock>().Has(VedevIvuvePauseReason.PropellerBooster))
            Level.Container.TryResolve<IVibrationManager>()?.VibrateSelection();
        else if (IsAtHead || _isClawActive || _isLaunching || !Level.Taps.IsOpen)
            base.OnSelected();
        else
            rocket.Rattle(14);
    }

    protected override void ApplyColorMaterial() { }

    protected override void OnInitialize()
    {
        // Explode switches both off, so a reused view has to switch them on again.
        body.Enabled = shadow.Active = true;
        ShowState(_isClawActive);
    }

    protected override void OnCleanup()
    {
        // A tween still running would move the rocket away from its reset place.
        Tweens.Kill(rocket);
        (rocket.Position, rocket.Rotation) = (Vector3.Zero, Quaternion.Identity);
        SetOutline(null);
        (_isClawActive, _isLaunching) = (false, false);
    }

    protected override void OnBecameHead()
    {
        // ShowState would leave a launched rocket alone, but the rattle would still disturb its
        // flight.
        if (_isLaunching)
            return;
        ShowState(_isClawActive);
        rocket.Rattle(10);
    }

    protected override void SubscribeToSignals()
    {
        base.SubscribeToSignals();
        _subscriptions
            .On(SignalBus.Get<VedevIvuveMachineClickDeniedSignal>(), OnClickDenied)
            .On(SignalBus.Get<VedevIvuveShooterPickerBoosterStartedSignal>(), OnClawStarted)
            .On(SignalBus.Get<VedevIvuveShooterPickerBoosterEndedSignal>(), OnClawEnded)
            .On(SignalBus.Get<VedevIvuveFireworkLaunchedSignal>(), EntityId, Launch);
    }

    protected override void UnsubscribeFromSignals()
    {
        base.UnsubscribeFromSignals();
        _subscriptions.Clear();
    }

    private void OnClickDenied(int machineId, MachineClickDeniedReason reason)
    {
        if (machineId == EntityId)
            rocket.Rattle(14);
    }

    private void OnClawStarted() => ShowState(isClawActive: true);

    private void OnClawEnded() => ShowState(isClawActive: false);

    private void ShowState(bool isClawActive)
    {
        // Stored even in flight, because OnSelected reads it; just the look is left alone then.
        _isClawActive = isClawActive;
        if (_isLaunching)
            return;
        SetOutline(_isClawActive ? Level.Configuration.ColorConfiguration.MachineSelectOutlineMaterial : null);
        Tweens.Kill(rocket);
        // Behind others the rocket grows from 1.2 to 1.4 when the claw starts and shrinks back
        // when it ends; at the head it stays at 1.4.
        rocket.ScaleTo(IsAtHead || _isClawActive ? ActiveSize : Size, 0.25f).Ease(Ease.OutBack);
    }

    private void SetOutline(Material? outline) => body.SetMaterial(OutlineSlot, outline);

    // The rules know when it arrives and what it hits there; it explodes at the same moment.
    private void Launch(GridPoint target)
    {
        // Set before the flight starts, because ShowState kills the rocket's tweens and the flight
        // is one of them.
        _isLaunching = true;
        SetOutline(null);
        Tweens.Kill(rocket);
        Level.Configuration.FireworkLaunchSound.Play();
        var place = Level.Track.CellPosition(target.X, target.Y) with { Y = Level.Configuration.FireworkAnimationsConfiguration.ExplosionHeight };
        // The explosion hangs on the end of the flight, so LaunchDuration has to agree with the
        // time the rules count.
        Level.Animations.PlayUnpausableByBoosters(FlyTo(place).OnComplete(Explode));
    }

    private void Explode()
    {
        Level.Configuration.FireworkExplosionSound.Play();
        // The rocket object stays active, since the sparks are its child and have yet to fly.
        body.Enabled = shadow.Active = false;
        sparks.Emit(70);
    }

    private Tween FlyTo(Vector3 target)
    {
        var settings = Level.Configuration.FireworkAnimationsConfiguration;
        var start = rocket.WorldPosition;
        // The middle point lies halfway along the ground at the peak height: from (0, 0, 0) to (4,
        // 1, 8) with a peak of 5 it is (2, 5, 4).
        var path = new MotionPath([start, ((start + target) / 2) with { Y = settings.ArcPeakHeight }, target]);
        return Tween.To(0f, 1f, settings.LaunchDuration, t =>
        {
            // Moved first, because the direction below is measured from the new place.
            rocket.WorldPosition = path.At(t);
            // Without the height the rocket turns level and does not tip along the arc. Close to
            // the target the rest is too short to give a direction, so the last rotation stays.
            var way = (target - rocket.WorldPosition) with { Y = 0 };
            if (t >= TurnsFrom && way.LengthSquared() >= OverTarget)
                rocket.WorldRotation = Rotations.Look(way);
        }).Ease(settings.LaunchAnimationCurve).Of(rocket);
    }
}
