using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Widgets.Items;

namespace Oravine.Game.Home.Plants;

/// <summary>The four stages of a month's plant in a row, and how many days lead to the next.</summary>
public sealed class PlantPopUpProgressController : Element
{
    private const int Stages = 4;

    private readonly List<PlantPopUpProgressControllerPoint> _points = [];

    public PlantPopUpProgressController() : base("Progress")
    {
        var row = new Row();
        for (var stage = 0; stage < Stages; stage++)
            _points.Add(new(hasBar: stage > 0));
        _points.ForEach(row.Add);
        Size = new(870, 220);
        Add(row);
    }

    public void Initialize(int plantId, PlantProgressData data, bool playAnimations)
    {
        var plant = PlantStagesContainer.GetPlantStagesContainer(plantId)!;
        for (var i = 0; i < _points.Count; i++)
            _points[i].Initialize(plant, data.plantPopUpProgressPoints[i], data.currentStage);

        if (GetProgressPointIndex(data) is not { } counting)
            return;
        if (playAnimations)
            _points[counting].Animate();
        else
            _points[counting].ShowCounter();
    }

    /// <summary>The stage whose bar has the latest day; none before the first.</summary>
    public static int? GetProgressPointIndex(PlantProgressData data)
    {
        var points = data.plantPopUpProgressPoints;
        var next = points[Math.Min(data.currentStage + 1, points.Count - 1)];
        if (next.currentWinCount == 0)
            return null;
        // While the next bar is empty, the full one before it counts.
        return next.currentWinCount == next.previousWinCount ? next.stage - 1 : next.stage;
    }
}
