using System.Runtime.InteropServices;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Creation;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Source = Oravine.Game.Puzzle.Model.Signals.VedevIvuveMachineClickedSignal.Source;

namespace Oravine.Game.Play.Boosters.PreBoosters;

/// <summary>Jokers: shooters that hit every colour, at the heads of some columns.</summary>
public sealed class VedevIvuveJokerPreBoosterController(IEntityCreatorRegistry creators, ILogger logger) : IVedevIvuveService
{
    private const string Tag = "VedevIvuveJokerPreBooster";

    private readonly Subscriptions _subscriptions = new();
    private VedevIvuveLevelState _state = null!;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        _subscriptions.On(SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>(), OnMachinePlaced);
    }

    public void DeinitializeLevel()
    {
        _subscriptions.Clear();
        _state = null!;
    }

    /// <summary>Each joker stands before the head of another column; when there are too few columns, there is none at all.</summary>
    public void Activate(VedevIvuveLevelState state, IReadOnlyList<(int Bullets, PreBoosterSource Source)> jokers)
    {
        var columns = Enumerable.Range(0, state.MachineQueue.Count).Where(column => state.MachineQueue[column].Count > 0).ToList();
        Dice.Shuffle(CollectionsMarshal.AsSpan(columns));
        if (columns.Count < jokers.Count)
        {
            logger.Warning($"Could not select any machines for Joker {columns.Count}/ {jokers.Count}", Tag);
            return;
        }

        var ids = new List<int>();
        foreach (var (column, joker) in columns.Zip(jokers))
        {
            var head = state.World.GetEntity(state.MachineQueue[column][0])!;
            head.GetComponent<PositionComponent>().Y--;
            ids.Add(Create(state, column, head.TryGetComponent<ColorComponent>(out var color) ? color.ColorIndex : 0, joker.Bullets, joker.Source));
        }
        state.UpdateTotalMachineCount();
        SignalBus.Get<VedevIvuveJokerActivatedSignal>().Invoke(new(ids, TransferredBullets: 0));
    }

    private int Create(VedevIvuveLevelState state, int column, int color, int bullets, PreBoosterSource source)
    {
        var joker = creators.CreateEntity(
            new EntityLayoutData
            {
                ElementType = ElementTypes.Shooter,
                Position = new() { X = column, Y = 0 },
                Components =
                [
                    new() { Name = ConfigurationNames.Shoot, Properties = { ["amount"] = bullets } },
                    new() { Name = ConfigurationNames.Color, Properties = { ["color_index"] = color } },
                ],
            },
            state.World, state)!;
        joker.GetComponent<ViewComponent>().ViewTypeId = ViewTypeIds.Joker;
        state.World.AddComponentToEntity(joker.Id, new JokerComponent { Source = source });
        state.MachineQueue[column].Insert(0, joker.Id);
        return joker.Id;
    }

    private void OnMachinePlaced(Source source, int machineId)
    {
        if (_state.World.GetEntity(machineId) is not { } machine || !machine.TryGetComponent<JokerComponent>(out var joker))
            return;
        var place = machine.GetComponent<PositionComponent>();
        SignalBus.Get<VedevIvuvePreBoosterUsedSignal>().Invoke(new() { Type = "Joker", QueueIndex = place.X, RowIndex = place.Y, Source = joker.Source });
    }
}
