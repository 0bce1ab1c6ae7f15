using System.Collections.Concurrent;

namespace Oravine.Engine.Graphics;

/// <summary>
/// Something that also lies in the graphics device's memory. Disposing or losing it frees that memory, at the latest
/// when the device draws its next frame, since only the main thread may speak to it.
/// </summary>
public abstract class DeviceResource : IDisposable
{
    private static readonly ConcurrentQueue<(int Device, IDisposable Resource)> Discarded = new();

    private static int _device;

    private IDisposable? _onDevice;
    private int _madeOn;

    /// <summary>What the present device made of it; none before the first drawing.</summary>
    internal IDisposable? OnDevice
    {
        get => _madeOn == _device ? _onDevice : null;
        set => (_onDevice, _madeOn) = (value, _device);
    }

    public bool IsDisposed { get; private set; }

    /// <summary>Raised when all that lay on the device has gone with it.</summary>
    internal static event Action? DeviceGone;

    ~DeviceResource() => LeaveDevice();

    public void Dispose()
    {
        IsDisposed = true;
        LeaveDevice();
        GC.SuppressFinalize(this);
    }

    internal static void FreeDiscarded()
    {
        while (Discarded.TryDequeue(out var discarded))
        {
            if (discarded.Device == _device)
                discarded.Resource.Dispose();
        }
    }

    /// <summary>The device goes, and all that lies there with it. Its numbers mean other things on the next one.</summary>
    internal static void ForgetDevice()
    {
        FreeDiscarded();
        _device++;
        Texture.BytesOnDevice = 0;
        DeviceGone?.Invoke();
    }

    /// <summary>Frees the device's copy; the next drawing makes a new one.</summary>
    protected void LeaveDevice()
    {
        if (OnDevice is { } resource)
            Discarded.Enqueue((_madeOn, resource));
        OnDevice = null;
    }
}
