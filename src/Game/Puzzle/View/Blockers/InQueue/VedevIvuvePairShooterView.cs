using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Queue;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>The surfaces of one colour of pairs.</summary>
public sealed record PairColorDefinition(Material Material, Material OutlineMaterial);

/// <summary>
/// Half of a pair, with half a heart on its back. It has no bullets, and shows a barrel only as it rides. When the halves
/// meet, both go.
/// </summary>
public sealed class VedevIvuvePairShooterView(ShooterToy toy, SceneObject tray, MeshRenderer heart) : VedevIvuveMachineView(toy, tray)
{
    private const string PairWhiteColorId = "pair_white";
    private const string RightSide = "right";

    // So far apart the halves of the heart are one.
    private const float Beside = 0.95f;

    private static readonly Material LeftHeart = ToyMaterials.Sign("toys/half-heart-left");
    private static readonly Material RightHeart = ToyMaterials.Sign("toys/half-heart-right");

    // White paint needs a darker rim to stand out from the queue than black paint does.
    private static readonly PairColorDefinition White = new(ToyMaterials.Paper, MakeOutline(Color.Hex("#A69FB6")));
    private static readonly PairColorDefinition Black = new(ToyMaterials.Of(Palette.Ink), MakeOutline(Palette.Night));

    private readonly Subscriptions _subscriptions = new();
    private bool _isPropellerActive;

    [Template("Puzzle/PairShooter")]
    public static SceneObject BuildView()
    {
        var heart = new MeshRenderer(ToyMeshes.Ground, LeftHeart) { Order = 1 };
        return ShooterTemplates.Build((toy, tray, pivot) => new VedevIvuvePairShooterView(toy, tray, heart) { RotationPivot = pivot },
            new SceneObject("Heart") { Position = new(0, 0.95f, -0.12f), Rotation = Rotations.FromEuler(-14, 0, 0), Scale = new(0.7f), Content = [heart] });
    }

    // Of the two colours of pairs only the white one is named; a pair without colours is told apart by its sides.
    private bool IsWhite => Entity!.HasComponent<ColorComponent>()
        ? Level.ColorIdOf(ColorIndex) == PairWhiteColorId
        : IsRight;

    private bool IsRight => Entity!.TryGetComponent<PairComponent>(out var pair) && pair.Side == RightSide;

    private PairColorDefinition ColorDefinition => IsWhite ? White : Black;

    public override Color GetColor() => Color.White;

    /// <summary>Has come to its other half, without having been seen on its way.</summary>
    public void StandBeside(VedevIvuveMachineView partner)
    {
        StandInHolder(PlaceBeside(partner));
        Toy.IsAwake = true;
    }

    // It has no bullets that a propeller could carry.
    public override void OnSelected()
    {
        if (_isPropellerActive)
            SignalBus.Get<VedevIvuveMachineClickDeniedSignal>().Invoke(EntityId, MachineClickDeniedReason.Other);
        else
            base.OnSelected();
    }

    protected override bool CanShowSelectOutline() => true;

    protected override void ApplyColorMaterial()
    {
        Toy.Paint(ColorDefinition.Material);
        Toy.Outline = GetCurrentOutlineMaterial();
        heart.Material = IsRight ? RightHeart : LeftHeart;
    }

    protected override Material GetCurrentOutlineMaterial() => ColorDefinition.OutlineMaterial;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        Toy.IsFlipped = !Level.State.TreadmillMachines.Contains(EntityId);
    }

    protected override void OnJumpedToTreadmill() => Toy.IsFlipped = false;

    protected override void OnReturnedToHolder() => Toy.IsFlipped = true;

    protected override void OnEnteredExtraHolder() => Toy.IsFlipped = true;

    protected override void ShowBullets(int amount) => Toy.Text = "";

    protected override void SubscribeToSignals()
    {
        base.SubscribeToSignals();
        _subscriptions
            .On(SignalBus.Get<VedevIvuvePairTravelsSignal>(), OnPairTravels)
            .On(SignalBus.Get<VedevIvuveShooterPickerBoosterStartedSignal>(), WakeUp)
            .On(SignalBus.Get<VedevIvuveShooterPickerBoosterEndedSignal>(), FallAsleep)
            .On(SignalBus.Get<VedevIvuvePropellerBoosterStartedSignal>(), OnPropellerStarted)
            .On(SignalBus.Get<VedevIvuvePropellerBoosterEndedSignal>(), OnPropellerEnded);
    }

    protected override void UnsubscribeFromSignals()
    {
        base.UnsubscribeFromSignals();
        _subscriptions.Clear();
        _isPropellerActive = false;
    }

    private static Material MakeOutline(Color color)
    {
        var outline = new Material("Pair outline", color, Shading.Outline);
        outline.Properties.Set("_OutlineWidth", 0.035f);
        return outline;
    }

    /// <summary>The claw can take it from anywhere.</summary>
    private void WakeUp() => Toy.IsAwake = true;

    private void FallAsleep() => Toy.IsAwake = ShouldBeHighlighted();

    private void OnPropellerStarted() => _isPropellerActive = true;

    private void OnPropellerEnded() => _isPropellerActive = false;

    private void OnPairTravels(int moverId, int targetId, float seconds)
    {
        if (moverId == EntityId && GetAbove<VedevIvuveMachinesView>()?.GetView(targetId) is { } partner)
            PlayTravelToPairPartnerAsync(PlaceBeside(partner)).Forget();
        else if (targetId == EntityId)
            Level.Animations.PlayScheduled(Tween.Call(seconds, PlayMeeting).Of(Owner));
    }

    private Vector3 PlaceBeside(Component partner) => partner.Owner.WorldPosition + new Vector3(IsRight ? Beside : -Beside, 0, 0);

    private void PlayMeeting()
    {
        Breaking.Sound("lotusArrived");
        Toy.Squash(0.3f);
        Owner.Burst(ToyMaterials.Of(Palette.Pink), new(IsRight ? -Beside / 2 : Beside / 2, 1, 0), 0.2f);
    }
}
