using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Kits.Assets;

/// <summary>The backend's own files and pages.</summary>
internal static class StaticContent
{
    /// <summary>What relative addresses begin with; empty without a backend, so that only what was fetched earlier is found.</summary>
    public static string StaticContentUrl(this IBackendConfiguration backend) =>
        string.IsNullOrEmpty(backend.StaticContentHostName) ? "" : backend.StaticContentHostName.TrimEnd('/') + '/';

    /// <summary>Opens a web page outside the game. A link without a host leads to one of the backend's own.</summary>
    public static void OpenPage(this IBackendConfiguration backend, string? link)
    {
        if (backend.StaticContentUrl() is { Length: > 0 } content)
            new OpenUrlCommand(link is { Length: > 0 } && Uri.TryCreate(new Uri(content), link, out var page) ? page.AbsoluteUri : null).Execute();
        else
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.General);
    }
}
