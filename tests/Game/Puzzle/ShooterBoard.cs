using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Tests.Puzzle;

/// <summary>A level with shooters only; it glues and destroys them as simply as the rules allow, and notes how they went.</summary>
internal sealed class ShooterBoard : IConnectedShooters, IMachineDestroyer
{
    private readonly List<List<int>> _glued = [];

    public ShooterBoard() => State.InitializeGrid(0, 0, World);

    public VedevIvuveWorld World { get; } = new();
    public VedevIvuveLevelState State { get; } = new(LevelDifficulty.Normal);

    /// <summary>Every destroyed shooter with its animation, such as "2 Merger".</summary>
    public List<string> Destroyed { get; } = [];

    public int Shooter(int color, int bullets, params IComponent[] more)
    {
        var shooter = new ShooterComponent();
        shooter.Amount.Value = bullets;
        var id = World.CreateEntity().Id;
        foreach (var component in (IComponent[])[shooter, new ColorComponent { ColorIndex = color }, .. more])
            World.AddComponentToEntity(id, component);
        return id;
    }

    public int Held(int color, int bullets, params IComponent[] more)
    {
        var id = Shooter(color, bullets, more);
        State.MachineHolder.Add(id);
        return id;
    }

    public void Glue(params int[] machineIds) => _glued.Add([.. machineIds]);

    public int Bullets(int machineId) => World.GetEntity(machineId)!.GetComponent<ShooterComponent>().Amount.Value;

    public bool IsConnected(int machineId) => _glued.Exists(group => group.Contains(machineId));

    public List<int> GetConnectedMachines(int machineId) => [.. _glued.Find(group => group.Contains(machineId)) ?? [machineId]];

    public void DestroyMachine(
        int machineId, VedevIvuveMachineDestroyAnimationType animationType, VedevIvuveMachineDestroyLocation? forcedLocation = null)
        => DestroyMachineAndDisconnectFromGroup(machineId, animationType);

    public void DestroyMachineAndDisconnectFromGroup(int machineId, VedevIvuveMachineDestroyAnimationType animationType)
    {
        if (Bullets(machineId) > 0)
            return;
        Destroyed.Add($"{machineId} {animationType}");
        foreach (var list in (List<int>[])[State.MachineHolder, State.ExtraHolder, State.TreadmillMachines, .. State.MachineQueue, .. _glued])
            list.Remove(machineId);
        World.DestroyEntity(machineId);
    }
}
