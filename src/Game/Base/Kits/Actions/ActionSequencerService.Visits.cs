namespace Oravine.Game.Base.Kits.Actions;

// A return to the lobby must be no wall of pop-ups.
public sealed partial class ActionSequencerService
{
    private const int UninvitedOnAVisit = 2;

    private int _uninvited;

    private bool Postpones(IAction action) =>
        ActiveSequenceKind == SequenceKind.Lobby && action is IUninvited { IsUninvited: true } pushy && ++_uninvited > UninvitedOnAVisit && pushy.CanWait;
}
