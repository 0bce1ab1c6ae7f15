using System.Runtime.CompilerServices;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Common;

/// <summary>A service that says what it hears. It listens from its start to its end, and has nothing else to do then.</summary>
public interface IListener : IService
{
    private static readonly ConditionalWeakTable<IListener, Subscriptions> Heard = [];

    /// <summary>Called once at the start. Listeners of one signal hear it in the order in which their services start.</summary>
    void Listen(Subscriptions signals);

    Task IService.InitializeAsync()
    {
        Listen(Heard.GetOrCreateValue(this));
        return Task.CompletedTask;
    }

    Task IService.DeinitializeAsync()
    {
        if (Heard.TryGetValue(this, out var heard))
            heard.Clear();
        return Task.CompletedTask;
    }
}
