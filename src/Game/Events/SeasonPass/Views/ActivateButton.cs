namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>Sells the pass from its pop-up, and says afterwards that it is bought.</summary>
public sealed class ActivateButton(BigButton button) : Component
{
    private const float TurnSeconds = 0.35f;

    public Button Button => button;

    public Task PlayDefaultActiveScenario()
    {
        Show(isActive: true);
        return Task.CompletedTask;
    }

    public Task PlayDefaultInactiveScenario()
    {
        Show(isActive: false);
        return Task.CompletedTask;
    }

    /// <summary>The moment after the purchase.</summary>
    public Task PlayActiveScenario()
    {
        Show(isActive: true);
        return button.Jump(0.25f, TurnSeconds, button.RestScale.X).Finished();
    }

    public Task PlayInactiveScenario()
    {
        Show(isActive: false);
        return button.Jump(-0.05f, TurnSeconds, button.RestScale.X).Finished();
    }

    private void Show(bool isActive)
    {
        (button.Tone, button.CatchesTaps) = (isActive ? Tone.Yellow : Tone.Orange, !isActive);
        button.Text = Text.Of(isActive ? "PASS_ACTIVE" : "PASS_ACTIVATE");
        button.Icon.Art = isActive ? "icons/tick" : "icons/ticket";
    }
}
