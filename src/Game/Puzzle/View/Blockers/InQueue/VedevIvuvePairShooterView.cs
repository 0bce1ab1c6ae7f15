using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Queue;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>Half of a pair, with half a heart on its back. When the halves meet, both go.</summary>
public sealed class VedevIvuvePairShooterView(ShooterToy toy, SceneObject tray, MeshRenderer heart) : VedevIvuveMachineView(toy, tray)
{
    private const string PairWhiteColorId = "pair_white";
    private const string RightSide = "right";

    // So far apart the halves of the heart are one.
    private const float Beside = 0.95f;

    private static readonly Material LeftHeart = ToyMaterials.Sign("toys/half-heart-left");
    private static readonly Material RightHeart = ToyMaterials.Sign("toys/half-heart-right");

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

    public override Color GetColor() => Color.White;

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
        Toy.Paint(IsWhite ? ToyMaterials.Paper : ToyMaterials.Of(Palette.Ink));
        heart.Material = IsRight ? RightHeart : LeftHeart;
    }

    protected override void ShowBullets(int amount) => Toy.Text = "";

    protected override void SubscribeToSignals()
    {
        base.SubscribeToSignals();
        SignalBus.Get<VedevIvuvePairTravelsSignal>().Subscribe(OnPairTravels);
        SignalBus.Get<VedevIvuvePropellerBoosterStartedSignal>().Subscribe(OnPropellerStarted);
        SignalBus.Get<VedevIvuvePropellerBoosterEndedSignal>().Subscribe(OnPropellerEnded);
    }

    protected override void UnsubscribeFromSignals()
    {
        base.UnsubscribeFromSignals();
        SignalBus.Get<VedevIvuvePairTravelsSignal>().Unsubscribe(OnPairTravels);
        SignalBus.Get<VedevIvuvePropellerBoosterStartedSignal>().Unsubscribe(OnPropellerStarted);
        SignalBus.Get<VedevIvuvePropellerBoosterEndedSignal>().Unsubscribe(OnPropellerEnded);
        _isPropellerActive = false;
    }

    private void OnPropellerStarted() => _isPropellerActive = true;

    private void OnPropellerEnded() => _isPropellerActive = false;

    private void OnPairTravels(int moverId, int targetId, float seconds)
    {
        if (moverId == EntityId && GetAbove<VedevIvuveMachinesView>()?.GetView(targetId) is { } partner)
            PlayTravelToPairPartnerAsync(partner.Owner.WorldPosition + new Vector3(IsRight ? Beside : -Beside, 0, 0)).Forget();
        else if (targetId == EntityId)
            Level.Animations.PlayScheduled(Tween.Call(seconds, PlayMeeting).Of(Owner));
    }

    private void PlayMeeting()
    {
        Breaking.Sound("lotusArrived");
        Toy.Squash(0.3f);
        Owner.Burst(ToyMaterials.Of(Palette.Pink), new(IsRight ? -Beside / 2 : Beside / 2, 1, 0), 0.2f);
    }
}
