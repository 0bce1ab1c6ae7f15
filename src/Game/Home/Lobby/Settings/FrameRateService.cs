using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>Whether the device is saving power.</summary>
public interface IPowerSaving
{
    bool IsOn { get; }
}

/// <summary>Stands in for a phone: a desktop never saves power unless it is told so here.</summary>
public sealed class StandInPowerSaving : IPowerSaving
{
    public bool IsOn { get; set; }
}

/// <summary>Chooses the frame rate at the start, after the login, and whenever the window gets the focus.</summary>
public sealed class FrameRateService(IConfigDefaultsService toggles, IPowerSaving powerSaving) : IService
{
    private const int HighFps = 120;
    private const int DefaultFps = 60;
    private const int LeastHighRefreshRate = 100;

    private readonly Subscriptions _subscriptions = new();

    public static bool IsHighFpsDeviceCapable => Display.RefreshRate >= LeastHighRefreshRate;

    public Task InitializeAsync()
    {
        _subscriptions.On<OnAuthenticationFinishedSignal>(UpdateFps).On(SignalBus.Get<OnApplicationFocusSignal>(), OnApplicationFocus);
        UpdateFps();
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void UpdateFps() => Display.FrameRate =
        IsHighFpsDeviceCapable && !powerSaving.IsOn && toggles.IsInitialized && toggles.GetToggle("high_fps_120", false) ? HighFps : DefaultFps;

    private void OnApplicationFocus(bool hasFocus)
    {
        if (hasFocus)
            UpdateFps();
    }
}
