/*
 * Draws one ring around a shooter's foot for each colour phase after the current one. Init stores
 * the entity, subscribes to its colour changes and builds the rings; a change plays a burst in the
 * old colour and rebuilds them from ColorPhasesComponent. Deinit unsubscribes and destroys them.
 * The list _rings tells ClearRings what to destroy and ShowRings how far out the next ring
 * belongs.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Queue;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>
/// The layers of a shooter of several colours: one ring around its foot for each colour to come, the next one innermost.
/// A spent colour bursts off it.
/// </summary>
public sealed class NestingJellyQueueItemBlockerView : QueueItemBlockerView
{
    private const float InnerRadius = 0.6f;
    private const float Thickness = 0.15f;

    private readonly Subscriptions _subscriptions = new();
    private readonly List<SceneObject> _rings = [];
    private Entity? _entity;
    private LevelContext _level = null!;

    public override string ViewTypeId => ViewTypeIds.NestingJellyMachine;

    [Template("Puzzle/NestingJellyMachine")]
    public static SceneObject BuildView() => ShooterTemplates.Machine(new SceneObject("Layers") { new NestingJellyQueueItemBlockerView() });

    public override void Init(Entity entity, LevelContext level)
    {
        (_entity, _level) = (entity, level);
        _subscriptions.On(SignalBus.Get<VedevIvuveShooterColorLayerChangedSignal>(), entity.Id, OnColorLayerChanged);
        ShowRings();
    }

    public override void Deinit()
    {
        _subscriptions.Clear();
        _entity = null;
        ClearRings();
    }

    /// <summary>
    /// The layers do not lock the shooter, so it is told at once that it is visible.
    /// </summary>
    public override void OnBecameHead(Action onBecomeVisible, Action onBecomeQueued) => onBecomeVisible();

    private void OnColorLayerChanged(VedevIvuveShooterColorLayerChangedPayload changed)
    {
        Breaking.Sound("boxRemoval", 0.7f);
        Owner.Burst(MaterialOf(changed.OldColorIndex), new(0, 0.4f, 0), 0.3f);
        // CurrentPhaseIndex must already point at the new colour here, or that colour would keep
        // its ring.
        ShowRings();
    }

    private void ShowRings()
    {
        ClearRings();
        if (!_entity!.TryGetComponent<ColorPhasesComponent>(out var phases))
            return;
        // Of four phases with index 1, Skip(2) leaves phases 2 and 3; at the last phase no ring is
        // left.
        foreach (var phase in phases.Phases.Skip(phases.CurrentPhaseIndex + 1))
        {
            // With 0, 1 and 2 rings listed the inner radii are 0.6, 0.75 and 0.9. The width of
            // 0.165 exceeds the step of 0.15, so neighbours overlap a little.
            var ring = new SceneObject("Ring")
            {
                Position = new(0, 0.1f, 0.02f),
                Content = [new MeshRenderer(Meshes.Ring(InnerRadius + _rings.Count * Thickness, Thickness * 1.1f, steps: 40), MaterialOf(phase.ColorIndex))],
            };
            _rings.Add(ring);
            Owner.Add(ring);
        }
    }

    private Material MaterialOf(int colorIndex) => _level.Configuration.ColorConfiguration.GetMachineColorDefinition(_level.ColorIdOf(colorIndex)).Material;

    private void ClearRings()
    {
        _rings.ForEach(static ring => ring.Destroy());
        _rings.Clear();
    }
}
