using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;

namespace Oravine.Game.Events.Expedition.Currencies;

/// <summary>What the chapter itself asks for is of no use at home, so it is handed out on the spot.</summary>
public sealed class MaterialsImmediateExpeditionRewardProvider(INonLinearExpeditionInfoModel infoModel) : IImmediateExpeditionRewardProvider
{
    public IEnumerable<string> ImmediateRewardNames => infoModel.CurrentChapter is NonLinearCurrentChapterData { Interactions: { } interactions }
        ? interactions.SelectMany(interaction => interaction.Cost ?? []).Select(cost => cost.Name!).Distinct()
        : [];
}
