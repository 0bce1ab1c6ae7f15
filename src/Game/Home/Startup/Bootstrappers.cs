using Oravine.Game.Base.Analytics.FrameRate;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Home.Consent.Notifications;
using Oravine.Game.Home.Consent.NotifyReward;

namespace Oravine.Game.Home.Startup;

/// <summary>Ties something static to the life of one game.</summary>
public interface IBootstrapper : IDisposable
{
    void FpsTrackerBind();
}

/// <summary>Empties the factory locator when the game starts over.</summary>
public sealed class FactoryBootstrapper : Component, IBootstrapper
{
    /// <summary>The container binds the tracker.</summary>
    public void FpsTrackerBind()
    {
    }

    public void Dispose()
    {
        FactoryLocator.Clear();
        Owner.Destroy();
    }

    protected override void OnCreate()
    {
        Stage.Scenes.KeepAcrossScenes(Owner);
        Subscriptions.Of(this).On<GameRestartSignal>(Dispose);
    }
}

/// <summary>Holds the notifications that call a player back, and tells two services when the window is minimised or restored.</summary>
public sealed class ServiceLocatorBootstrapper(NotificationAssets notifications) : Component
{
    public NotificationContainer NotificationContainer { get; } = new(notifications);

    protected override void OnCreate() =>
        Subscriptions.Of(this).On<bool>(add => Platform.Paused += add, remove => Platform.Paused -= remove, OnApplicationPause);

    private static void OnApplicationPause(bool pauseStatus) => ServiceLocator.Get<IFpsTrackerService>()?.OnApplicationPause(pauseStatus);
}
