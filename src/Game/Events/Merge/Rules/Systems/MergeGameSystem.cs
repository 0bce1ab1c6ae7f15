namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>One rule of a merge board. A pass runs <see cref="Execute"/> of all rules in their order, then <see cref="Cleanup"/>.</summary>
public abstract class MergeGameSystem
{
    public virtual void Initialize()
    {
    }

    public virtual void Execute()
    {
    }

    public virtual void Cleanup()
    {
    }

    /// <summary>Runs once a frame. True when it changed something that the player sees.</summary>
    public virtual bool Tick() => false;

    /// <summary>The board is left.</summary>
    public virtual void Pause()
    {
    }
}
