using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.LiveOps.Inbox;

/// <summary>Opens the news if there are any to open, and goes on when they have closed or there are none.</summary>
public sealed class ShowInboxCommand(DisplayType displayType, Action? onCompleteAction) : ICommand
{
    private readonly QiroInboxService _inboxService = QiroApplication.RootContainer.Resolve<QiroInboxService>();

    public DisplayType DisplayType => displayType;

    public bool WillShowPopup() => Internet.Current.Reachability != Reachability.None && _inboxService.IsActive();

    public void Execute()
    {
        if (WillShowPopup() && UIContainer.Instance is { } root)
            root.ScreenManager.OpenScreen(QiroInboxPopup.Name, new QiroInboxPopupArguments(onCompleteAction));
        else
            onCompleteAction?.Invoke();
    }
}

/// <summary>The inbox's turn in a chain of the lobby.</summary>
public sealed class InboxGameAction(int priority, DisplayType from) : GameAction(priority)
{
    public override void Run()
    {
        base.Run();
        if (!IsOver)
            new ShowInboxCommand(from, Complete).Execute();
    }
}
