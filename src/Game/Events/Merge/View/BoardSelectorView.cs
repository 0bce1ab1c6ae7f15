using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View;

/// <summary>The frame around the selected cell.</summary>
public sealed class BoardSelectorView : Component
{
    public ScenarioBase? SelectLockedScenario { get; init; }

    public ScenarioBase? SelectUnlockedScenario { get; init; }

    public ScenarioBase? DisableScenario { get; init; }

    /// <summary>Whether the frame lies inside the cell, below its item.</summary>
    public bool RenderBehindItems { get; init; }

    public bool IsActive() => Owner.Active;

    public void SetPosition(Element selectorHolder)
    {
        if (RenderBehindItems && selectorHolder.Get<MergeGameCellView>()?.ItemHolder is { } itemHolder && itemHolder.Parent == selectorHolder)
        {
            Owner.SetParent(selectorHolder);
            Owner.SiblingIndex = 0;
            Owner.SiblingIndex = Math.Max(itemHolder.SiblingIndex - 1, 0);
            if (Owner is Element frame)
                (frame.Inset, frame.Scale) = (default, Vector3.One);
        }
        else
        {
            if (Vector3.DistanceSquared(Owner.WorldPosition, selectorHolder.WorldPosition) < 1e-10f)
                return;
            Owner.WorldPosition = selectorHolder.WorldPosition;
        }

        Owner.Active = true;
    }

    public Task PlaySelectLockedScenario() => SelectLockedScenario.ExecuteCommandsSafe();

    public Task PlaySelectUnlockedScenario() => SelectUnlockedScenario.ExecuteCommandsSafe();

    public Task PlayDeselectScenario() => DisableScenario.ExecuteCommandsSafe();
}
