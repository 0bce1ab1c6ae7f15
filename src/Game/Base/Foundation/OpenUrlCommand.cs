using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Foundation;

/// <summary>Opens a web page outside the game. A desktop has no other apps to hand a deep link to.</summary>
public sealed class OpenUrlCommand(string? webUrl) : ICommand
{
    public void Execute()
    {
        if (Links.Open(webUrl))
            SignalBus.Get<GenericPopupOpenUrlSignal>().Invoke(new(webUrl!));
        else
            CoreLogger.LogError("Unable to open url");
    }
}

/// <summary>Lets a button of a view open the page that is set on the view.</summary>
public sealed class OpenUrlComponent(string webUrl) : Component
{
    [CallableByName]
    public void OpenURL() => new OpenUrlCommand(webUrl).Execute();
}
