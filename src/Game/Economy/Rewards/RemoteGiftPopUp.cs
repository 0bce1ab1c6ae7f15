using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Rewards;

/// <summary>What goes on when the pop-up has been closed.</summary>
public sealed class RemoteGiftPopUpArguments(Action? remoteGiftGameActionComplete) : ScreenArguments
{
    public Action? RemoteGiftGameActionComplete { get; } = remoteGiftGameActionComplete;
}

/// <summary>Tells of a gift from the game's makers.</summary>
public sealed class RemoteGiftPopUp : PopUp
{
    public const string Name = "RemoteGiftPopUp";

    private RemoteGiftPopUpArguments? _remoteGiftPopUpArguments;

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        _remoteGiftPopUpArguments = (RemoteGiftPopUpArguments?)screenArguments;
        base.Activate(screenArguments);
    }

    public override void OnCloseButtonDown()
    {
        UIContainer.Instance!.ScreenManager.CloseScreen(Name);
        _remoteGiftPopUpArguments?.RemoteGiftGameActionComplete?.Invoke();
    }

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build()
    {
        var popUp = new RemoteGiftPopUp();
        return MessageLayout.Build(
            popUp, Text.Of("REMOTE_GIFT_TITLE"), RewardTray.Sparkling("icons/gift"), MessageLayout.Message(Text.Of("REMOTE_GIFT_TEXT")),
            new BigButton(Text.Of("CONTINUE"), popUp.OnCloseButtonDown));
    }
}
