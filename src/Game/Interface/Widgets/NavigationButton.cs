using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Interface.Widgets;

/// <summary>The dot or the tab that belongs to one page of a pager.</summary>
public sealed class NavigationButton(Button button, ScenarioBase? scenarioOn = null, ScenarioBase? scenarioOff = null) : Component
{
    public void Activate() => scenarioOn.ExecuteSafe();

    public void Deactivate() => scenarioOff.ExecuteSafe();

    public void AddButtonAction(Action action) => button.Clicked += action;
}
