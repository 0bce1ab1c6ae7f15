/*
 * Places fireworks in the shooter queue and takes each from launch to removal. Activate inserts
 * them; a click or the fast loop leads to Launch, which picks the target and sets two timers, one
 * to leave the queue and one to explode. Explode damages the chosen cells, reports the use and
 * destroys the entity a little later. The level state set by StartLevel is shared by these steps,
 * and IsActivated keeps a firework from going twice.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Creation;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Shooting;
using Source = Oravine.Game.Puzzle.Model.Signals.VedevIvuveMachineClickedSignal.Source;

namespace Oravine.Game.Play.Boosters.PreBoosters;

/// <summary>
/// Fireworks in the queue. A tapped one flies to the fullest part of the picture and hits every plain cell there once;
/// those that are left when the level plays itself out go by themselves.
/// </summary>
public sealed class VedevIvuveFireworkPreBoosterController(
    BoardClock clock,
    VedevIvuveConfiguration configuration,
    IEntityCreatorRegistry creators,
    FireworkTargets targets,
    DamageSystem damage,
    IMachineDestroyer machineDestroyer) : IVedevIvuveFireworkPreBoosterController, IVedevIvuveService
{
    /// <summary>How long a firework is still seen where it has exploded.</summary>
    public const float ExplosionSeconds = 0.5f;

    // Of the fireworks won by a streak, so many stand in the front rows; the others start deeper in the queue.
    private const int WonInTopRows = 2;

    private readonly Subscriptions _subscriptions = new();
    private VedevIvuveLevelState _state = null!;
    private VedevIvuveFireworkPreBoosterConfigData _config = new();

    public void Initialize(VedevIvuveFireworkPreBoosterConfigData data) => _config = data;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        _subscriptions.On(SignalBus.Get<VedevIvuveMachineClickedSignal>(), OnClicked);
        state.IsInFastLoopAnimation.OnValueChanged += LaunchAll;
    }

    public void DeinitializeLevel()
    {
        _subscriptions.Clear();
        _state.IsInFastLoopAnimation.OnValueChanged -= LaunchAll;
        _state = null!;
    }

    public void Activate(VedevIvuveLevelState levelState, int count, PreBoosterSource source)
    {
        for (var i = 0; i < count; i++)
        {
            // Of four won fireworks, those with i 0 and 1 go to the front and 2 and 3 go deep;
            // owned ones are not placed deep. The place is sought anew each time because the
            // insert before has moved the rows.
            var (column, row) = FireworkPlaces.Find(levelState, _config, isDeep: source == PreBoosterSource.LevelWinStreak && i >= WonInTopRows);
            var firework = creators.CreateEntity(
                new() { ElementType = ElementTypes.Firework, Position = new() { X = column, Y = row } }, levelState.World, levelState)!;
            firework.GetComponent<FireworkComponent>().Source = source;
            // The entity's position and its place in the column come from the same pair, so both
            // must change together. Insert throws if row is beyond the column's end.
            levelState.MachineQueue[column].Insert(row, firework.Id);
        }
        levelState.UpdateTotalMachineCount();
    }

    // The queue lets only its heads go; the claw takes any.
    private void OnClicked(Source source, int itemId)
    {
        if (source is Source.Queue or Source.ShooterPicker)
            Launch(itemId, source);
    }

    private void LaunchAll(bool isInFastLoop)
    {
        // The ids are copied first, since launching leads to removal from these same columns.
        // Ordinary shooters are among them and are passed over by Launch.
        foreach (var id in _state.MachineQueue.SelectMany(column => column).ToArray())
            Launch(id, Source.Queue);
    }

    private void Launch(int id, Source source)
    {
        // Clicks on ordinary shooters arrive here too, as do ids whose entity is gone.
        if (_state.World.GetEntity(id) is not { } item || !item.TryGetComponent<FireworkComponent>(out var firework) || firework.IsActivated)
            return;
        // Set at once, because the firework stays in the queue until QueueUnlockDuration has
        // passed and could be tapped again.
        firework.IsActivated = true;
        // The cells are chosen now and not at the explosion, so that the signal can name the
        // centre to fly to. What changes on the board during the flight does not move the target.
        var (center, cells) = targets.FindBestTargetArea(_state, _config.ExplosionAreaSize);
        SignalBus.Get<VedevIvuveFireworkLaunchedSignal>().Invoke(id, center);

        var timing = configuration.FireworkAnimationsConfiguration;
        clock.Bullets.After(timing.QueueUnlockDuration, () => LeaveQueue(id));
        // Both delays count from the launch, not one after the other. Explode gets the entity
        // itself and does not need it to be in the queue any more.
        clock.Bullets.After(timing.LaunchDuration, () => Explode(item, cells, source));
    }

    private void LeaveQueue(int id)
    {
        // Must be found before the removal signal; afterwards no column might hold the id, and
        // FindIndex would give -1.
        var column = _state.MachineQueue.FindIndex(column => column.Contains(id));
        SignalBus.Get<VedevIvuveRemoveItemFromQueueSignal>().Invoke(id);
        _state.UpdateTotalMachineCount();
        SignalBus.Get<VedevIvuveQueueColumnShiftedSignal>().Invoke(column);
    }

    private void Explode(Entity firework, IReadOnlyList<VedevIvuveCellData> cells, Source source)
    {
        foreach (var cell in cells)
            Hit(cell);
        var place = firework.GetComponent<PositionComponent>();
        SignalBus.Get<VedevIvuvePreBoosterUsedSignal>().Invoke(new()
        {
            Type = "Bomb",
            RemovedPixelsCount = cells.Count,
            ActivationMethod = source == Source.ShooterPicker ? "claw" : "manual",
            QueueIndex = place.X,
            RowIndex = place.Y,
            Source = firework.GetComponent<FireworkComponent>().Source,
        });
        clock.Bullets.After(ExplosionSeconds, () =>
        {
            // Sent before the entity is destroyed, so listeners can still look it up by its id.
            SignalBus.Get<VedevIvuveDestroyMachineSignal>().Invoke(
                new(firework.Id, VedevIvuveMachineDestroyAnimationType.None, VedevIvuveMachineDestroyLocation.Queue));
            _state.World.DestroyEntity(firework.Id);
        });
    }

    private void Hit(VedevIvuveCellData cell)
    {
        // A cell that takes no damage, perhaps because it was cleared during the flight, costs no
        // shooter a bullet and sends no hit signal.
        if (damage.DamageCell(cell.X, cell.Y, shooterEntityId: 0, shooterColorId: 0) is not { } hit)
            return;

        // Somebody has a bullet for this cell that is not needed any more.
        ShootersDeductBalancingUtility.TryDeductSingleBullet(_state, cell.ColorIndex, machineDestroyer, skipJokers: true);
        SignalBus.Get<VedevIvuveBulletHitSignal>().Invoke(
            new(cell, hit.RemainingHealth, hit.Destroyed, hit.GroupId, hit.GroupDestroyed, hit.GroupCellsDestroyed));
    }
}
