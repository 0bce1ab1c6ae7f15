namespace Oravine.Engine.Injection;

/// <summary>Marks the method through which a living object receives its services, or the constructor to use among several.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Constructor)]
public sealed class InjectAttribute : Attribute;

/// <summary>Marks an installer that the scan at start-up adds to the root container.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class RootInstallerAttribute : MarkAttribute;

/// <summary>Wants one call once everything that is built at the start stands.</summary>
public interface IInitializable
{
    void Initialize();
}

/// <summary>Runs once a frame, before the scene's components.</summary>
public interface ITickable
{
    void Tick();
}

/// <summary>Runs once a frame, after the scene's components and tweens.</summary>
public interface ILateTickable
{
    void LateTick();
}

/// <summary>Runs once for each fixed step of game time.</summary>
public interface IFixedTickable
{
    void FixedTick();
}

/// <summary>Adds the bindings of one feature to a container.</summary>
public abstract class Installer
{
    protected abstract void Install(Container bind);

    internal void Run(Container container) => Install(container);
}

/// <summary>Something asked for cannot be built; the text names the whole chain of those who asked.</summary>
public sealed class InjectionException(string message) : Exception(message);
