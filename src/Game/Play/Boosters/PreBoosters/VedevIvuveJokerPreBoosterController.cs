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
public sealed class VedevIvuveJokerPreBoosterController(IEntityCreatorRegistry creators, ILogger logger) : IVedevIvuveJokerPreBoosterController, IVedevIvuveService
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
    public void Activate(VedevIvuveLevelState levelState, int[] jokerBullets, PreBoosterSource[] sources)
    {
        var columns = Enumerable.Range(0, levelState.MachineQueue.Count).Where(column => levelState.MachineQueue[column].Count > 0).ToList();
        if (columns.Count == 0)
        {
            logger.Warning("No machines available in top row for Joker selection", Tag);
            return;
        }

        levelState.Chance.Shuffle(CollectionsMarshal.AsSpan(columns));
        if (columns.Count < jokerBullets.Length)
        {
            logger.Warning($"Could not select any machines for Joker {columns.Count}/ {jokerBullets.Length}", Tag);
            return;
        }

        var ids = new List<int>();
        foreach (var (index, bullets) in jokerBullets.Index())
        {
            var head = levelState.World.GetEntity(levelState.MachineQueue[columns[index]][0])!;
            head.GetComponent<PositionComponent>().Y--;
            // A key or a lock has no colour; the joker that was paid for comes all the same.
            var color = head.TryGetComponent<ColorComponent>(out var own) ? own.ColorIndex : 0;
            ids.Add(Create(levelState, columns[index], color, bullets, sources.ElementAtOrDefault(index)));
        }
        levelState.UpdateTotalMachineCount();
        SignalBus.Get<VedevIvuveJokerActivatedSignal>().Invoke(new(ids, TransferredBullets: 0));
        logger.Info($"Created {ids.Count} Joker machines", Tag);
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
        logger.Info($"Created Joker machine {joker.Id} above machine in column {column}, row 0", Tag);
        return joker.Id;
    }

    private void OnMachinePlaced(Source source, int machineId)
    {
        if (_state.World.GetEntity(machineId) is not { } machine || !machine.TryGetComponent<JokerComponent>(out var joker))
            return;
        var place = machine.GetComponent<PositionComponent>();
        SignalBus.Get<VedevIvuvePreBoosterUsedSignal>().Invoke(new() { Type = "Joker", QueueIndex = place.X, RowIndex = place.Y, Source = joker.Source });
        logger.Info($"Joker machine {machineId} used analytics reported", Tag);
    }
}
