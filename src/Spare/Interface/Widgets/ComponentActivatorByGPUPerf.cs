using Oravine.Game.Interface.Widgets.Utilities;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Does without a component on weak devices.</summary>
public sealed class ComponentActivatorByGPUPerf(Component component) : Component
{
    protected override void OnCreate() => component.Enabled = !SystemInfoUtilities.IsWeakDevice();
}
