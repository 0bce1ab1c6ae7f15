using Newtonsoft.Json;

namespace Oravine.Game.Base.Kits.Scenarios;

/// <summary>One step of a scenario. What is stored of it stands in its JSON properties.</summary>
[JsonObject(MemberSerialization.OptIn)]
public abstract class BaseCommand
{
    [JsonProperty("executingInProgress")]
    public bool ExecutingInProgress { get; set; }

    /// <summary>A muted command is passed over.</summary>
    [JsonProperty("muted")]
    public bool Muted { get; set; }

    /// <summary>The next command waits for this one.</summary>
    [JsonProperty("WaitForComplete")]
    public bool WaitForComplete { get; set; }

    /// <summary>Whether the container injects this command.</summary>
    public virtual bool InjectCommand => false;

    public virtual bool SkipDuringWarmup => false;

    /// <summary>The references to objects, in the order in which they are stored.</summary>
    protected virtual IReadOnlyList<IProxyObjectSaver> References => [];

    public abstract Task Execute();

    /// <summary>Once, after the references were found.</summary>
    public virtual void Init() { }

    /// <summary>The scenario was switched off and is to fall silent.</summary>
    public virtual void Stop() { }

    /// <summary>The scenario was switched off: let go of what is held.</summary>
    public virtual void Dispose() { }

    public void OnSave(ISceneObjectSaver saver)
    {
        foreach (var reference in References)
            reference.Save(saver);
    }

    public void OnRestore(ISceneObjectSaver saver)
    {
        foreach (var reference in References)
            reference.Restore(saver);
    }

    public void ReleaseResources(ISceneObjectSaver saver)
    {
        foreach (var reference in References)
            reference.ReleaseResources(saver);
    }
}

/// <summary>A command that takes a value at run time.</summary>
public abstract class BaseCommand<T> : BaseCommand
{
    public abstract void SetParameter(T parameter);
}

/// <summary>A command that follows the speed of its scenario; both are called around each execution.</summary>
public interface ITimeScalableCommand
{
    void SetTimeScale(float timeScale);

    void ReleaseTimeScale();
}
