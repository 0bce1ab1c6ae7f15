using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Social;

/// <summary>Hands a link on to others. Desktops have no common way to do that but the clipboard.</summary>
public static class NativeShareExtension
{
    public static void ShareWithNative(string url, string title, string text = "")
    {
        Clipboard.Text = string.Join(' ', new[] { title, text, url }.Where(part => part.Length > 0));
        SignalBus.Get<WarningSignal>().Invoke(new("LINK_COPIED"));
    }
}
