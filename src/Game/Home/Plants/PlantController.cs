using Oravine.Game.Interface.Widgets.Items;

namespace Oravine.Game.Home.Plants;

/// <summary>A large picture of a plant, which can be seen growing from one stage to the next.</summary>
public sealed class PlantController : Element
{
    private const float Begin = 1.5f;
    private const float Stretch = 1.7f;
    private const float StretchDuration = 0.3f;
    private const float FadeDuration = 0.6f;

    // The plant stands in its last picture when its month is complete.
    private const int LastStage = 3;
    private const float GrownUp = 0.999f;

    private readonly Picture _plant = new(null, "Plant") { Inset = default };
    private readonly Picture _holder = new(null, "Grown") { Inset = default, Alpha = 0 };
    private readonly ParticleSystem _sparkle = new()
    {
        PlaysOnEnable = false, Duration = 0.9f, Rate = 26, Life = (0.5f, 0.9f), StartSpeed = (120, 260), StartSize = (26, 52),
        StartTurn = (0, 360), TurnSpeed = (-180, 180),
    };

    private Sequence? _animation;

    public PlantController() : base("Plant")
    {
        Pivot = Side.Bottom;
        _sparkle.Shape = new BoxShape(new(320, 260, 0), new(0, 1, 0));
        Content = [_plant, _holder, new ParticleElement(_sparkle) { Sprite = Pictures.Get("icons/star", 64) }];
    }

    public void DisplayPlant(string? art)
    {
        _animation?.Kill();
        (_plant.Art, _plant.Alpha, _holder.Alpha, Scale) = (art, 1, 0, new(1));
    }

    /// <summary>Shows the plant of a month as it is when this part of the days is won, from 0 to 1.</summary>
    public void DisplayPlant(DateTime date, float ratio) => DisplayPlant(ArtOf(date, StageAt(ratio)));

    /// <summary>Lets the month's plant grow by the latest day.</summary>
    /// <returns>Whether it is grown up.</returns>
    public bool GrowPlant(DateTime date, float ratio)
    {
        var (stage, before) = (StageAt(ratio), StageAt(MathF.Max(0, ratio - 1f / DateTime.DaysInMonth(date.Year, date.Month))));
        if (ratio > GrownUp)
            GrowUp(ArtOf(date, LastStage - 1), ArtOf(date, LastStage));
        else if (stage > before)
            GrowUp(ArtOf(date, before), ArtOf(date, stage));
        else
            Grow(ArtOf(date, stage));
        return ratio > GrownUp;
    }

    /// <summary>The plant has grown a little, but looks as before.</summary>
    public void Grow(string? art)
    {
        DisplayPlant(art);
        _animation = Stretched();
    }

    /// <summary>The plant has reached another stage.</summary>
    public void GrowUp(string? from, string? to)
    {
        DisplayPlant(from);
        _holder.Art = to;
        _animation = Stretched();
        _animation.Insert(Stretch, Tween.To(0f, 1f, FadeDuration, t => (_plant.Alpha, _holder.Alpha) = (1 - t, t)).Ease(Ease.Linear));
        _animation.Callback(() => (_plant.Art, _plant.Alpha, _holder.Alpha) = (to, 1, 0));
    }

    private static int StageAt(float ratio) => Math.Clamp((int)(ratio * LastStage), 0, LastStage);

    private static string? ArtOf(DateTime date, int stage) => PlantYearDataContainer.GetPlantStagesContainer(date.Year, date.Month)?.GetPlantStageSprite(stage);

    private Sequence Stretched() => new Sequence().Unscaled().LinkTo(this)
        .InsertCallback(Begin, () => _sparkle.Play())
        .Insert(Stretch, this.ScaleTo(new System.Numerics.Vector3(1, 1.1f, 1), StretchDuration))
        .Insert(Stretch + StretchDuration, this.ScaleTo(1, StretchDuration));
}
