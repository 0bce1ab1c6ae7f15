using System.Collections.Concurrent;

namespace Oravine.Engine;

/// <summary>
/// What the machine tells the program. Everything answers at once; tests raise the events themselves.
/// </summary>
public static class Platform
{
    private static readonly ConcurrentQueue<Action> Waiting = new();

    /// <summary>The window was minimised (true) or restored (false). Losing the focus is not a pause.</summary>
    public static event Action<bool>? Paused;

    /// <summary>The window gained (true) or lost (false) the focus.</summary>
    public static event Action<bool>? FocusChanged;

    public static event Action? LowMemory;

    /// <summary>The player wants to leave; frames run on until pending writes have ended.</summary>
    public static event Action? Quitting;

    /// <summary>A link has arrived while the program runs.</summary>
    public static event Action<string>? LinkReceived;

    /// <summary>The link that started the program, or the latest since then; empty when there was none.</summary>
    public static string Link { get; set; } = "";

    /// <summary>The language that the machine speaks, as a culture's name: "en-US", "zh-TW".</summary>
    public static string Language { get; set; } = System.Globalization.CultureInfo.InstalledUICulture.Name;

    /// <summary>The graphics chip's name; empty before there is a window.</summary>
    public static string GpuName { get; set; } = "";

    /// <summary>The machine's memory, or the part of it that the program may have.</summary>
    public static int MemoryInMB { get; set; } = MeasureMemory();

    /// <summary>A wish that a phone follows; a desktop dims its screen as its owner has set it.</summary>
    public static bool KeepsScreenOn { get; set; }

    public static bool IsPaused { get; private set; }

    public static bool HasFocus { get; private set; } = true;

    public static bool IsQuitting { get; private set; }

    public static void Pause(bool paused) => Waiting.Enqueue(() =>
    {
        IsPaused = paused;
        Paused?.Invoke(paused);
    });

    public static void Focus(bool focused) => Waiting.Enqueue(() =>
    {
        HasFocus = focused;
        FocusChanged?.Invoke(focused);
    });

    public static void ReceiveLink(string link) => Waiting.Enqueue(() =>
    {
        Link = link;
        LinkReceived?.Invoke(link);
    });

    public static void WarnOfLowMemory() => Waiting.Enqueue(() => LowMemory?.Invoke());

    public static void Quit() => Waiting.Enqueue(() =>
    {
        if (IsQuitting)
            return;
        IsQuitting = true;
        Quitting?.Invoke();
    });

    /// <summary>Back to how a program finds the machine at its start. Nobody from a former world listens any more.</summary>
    public static void Reset()
    {
        Waiting.Clear();
        (Paused, FocusChanged, LowMemory, Quitting) = (null, null, null, null);
        (LinkReceived, Link) = (null, "");
        Language = "en-US";
        GpuName = "";
        MemoryInMB = MeasureMemory();
        KeepsScreenOn = false;
        IsPaused = false;
        HasFocus = true;
        IsQuitting = false;
    }

    private static int MeasureMemory() => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    internal static void RaiseWaitingEvents()
    {
        while (Waiting.TryDequeue(out var raise))
        {
            try
            {
                raise();
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }
    }
}
