/*
 * Ties a button's interactivity to its show and close scenarios, and keeps track of the click
 * listeners added through it.
 */
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Expedition.World.Hud;

/// <summary>A button that comes and goes with a scenario.</summary>
public sealed class ScenarioButtonItem(Button button, ScenarioBase? showScenario = null, ScenarioBase? closeScenario = null) : Component
{
    /// <summary>
    /// Mirrors what was added here, so that RemoveAllClickListeners can take off just these and
    /// leave other handlers on the button.
    /// </summary>
    private Action? _clickListeners;

    public async Task ShowButtonWithScenarioAsync(bool setInteractive)
    {
        // Interactivity comes after the scenario, so this call doesn't enable the button halfway
        // through.
        await showScenario.ExecuteCommandsSafe();
        if (setInteractive)
            button.Interactable = true;
    }

    public Task HideButtonWithScenarioAsync(bool setInteractive)
    {
        // Switched off before the closing scenario starts, so the button takes no clicks while it
        // leaves.
        if (setInteractive)
            button.Interactable = false;
        return closeScenario.ExecuteCommandsSafe();
    }

    public void SetInteractible(bool interactive) => button.Interactable = interactive;

    public void AddButtonClickListener(Action action)
    {
        button.Clicked += action;
        _clickListeners += action;
    }

    public void RemoveAllClickListeners()
    {
        button.Clicked -= _clickListeners;
        _clickListeners = null;
    }
}
