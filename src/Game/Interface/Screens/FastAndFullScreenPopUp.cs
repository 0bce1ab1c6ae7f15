using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Screens;

/// <summary>A pop-up that fills the screen: it is there at once, and hides the lobby's pages behind it.</summary>
public abstract class FastAndFullScreenPopUp : PopUp
{
    private const float InteractionDelay = 0.4f;

    private static bool IsInLobby =>
        ServiceLocator.Get<IGameStateManager>()?.GameState is null or GameState.NOTINITIALIZED or GameState.LOBBY;

    public override void Activate(ScreenArguments? screenArguments)
    {
        if (IsInLobby && screenArguments is null or { HideLobby: true })
            UIContainer.Instance?.MenuManager.SetCanvasAlphaToZeroOfMenuScreens();
        BeginSequence(complete: false);
        Appear(screenArguments);
        (CanvasGroup.CatchesTaps, CanvasGroup.Alpha) = (true, 1);
        if (PopUpContainer is { } content)
            content.Scale = Vector3.One;
        ShieldUntil(InteractionDelay);
        Darken(0, AnimData.BackGroundAlpha);
    }

    public override void Deactivate(CloseScreenArguments closeScreenArguments) => DeactivateNow(closeScreenArguments);

    protected override void OnClosing()
    {
        if (IsInLobby)
            UIContainer.Instance?.MenuManager.SetCanvasAlphaToOneOfMenuScreens();
    }
}
