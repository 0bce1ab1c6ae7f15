namespace Oravine.Game.Play.Leaving.Buttons;

/// <summary>The buttons of a screen with contents, shown and listened to together.</summary>
public sealed class FailScreenButtonsContainer(IReadOnlyList<IFailScreenContentFlowButton> newFlowButtons)
{
    public static void ActivateButtonController(IFailScreenContentFlowButton button, Action<IFailScreenContentFlowButton> onClicked)
    {
        button.OnButtonClickEvent += onClicked;
        button.Activate();
    }

    public static void DeactivateButtonController(IFailScreenContentFlowButton button, Action<IFailScreenContentFlowButton> onClicked)
    {
        GiveUpListeningButtonController(button, onClicked);
        button.Deactivate();
    }

    public static void GiveUpListeningButtonController(IFailScreenContentFlowButton button, Action<IFailScreenContentFlowButton> onClicked) =>
        button.OnButtonClickEvent -= onClicked;

    public void Initialize(Action<IFailScreenContentFlowButton> onClicked)
    {
        ForEach(button => button.Initialize());
        Deactivate(onClicked);
    }

    public void Activate(Action<IFailScreenContentFlowButton> onClicked) => ForEach(button => ActivateButtonController(button, onClicked));

    public void Deactivate(Action<IFailScreenContentFlowButton> onClicked) => ForEach(button => DeactivateButtonController(button, onClicked));

    /// <summary>The buttons stay in sight while their screen fades.</summary>
    public void GiveUpListeningFlow(Action<IFailScreenContentFlowButton> onClicked) => ForEach(button => GiveUpListeningButtonController(button, onClicked));

    private void ForEach(Action<IFailScreenContentFlowButton> act)
    {
        foreach (var button in newFlowButtons)
            act(button);
    }
}
