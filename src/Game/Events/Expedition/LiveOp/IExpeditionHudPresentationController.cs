using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>Adds scenarios that play when the controls appear.</summary>
public interface IExpeditionHudPresentationController
{
    List<ScenarioBase> GetScenarios(ExpeditionUiHolder uiHolder);
}

/// <summary>The controls appear by themselves.</summary>
public sealed class VqExpeditionHudPresentationController : IExpeditionHudPresentationController
{
    public List<ScenarioBase> GetScenarios(ExpeditionUiHolder uiHolder) => [];
}
