/*
 * Stores a rating with its steps and limits, and fills a new model from the preferences of older
 * builds.
 */
namespace Oravine.Game.Base.PlayerData;

public sealed class EloModel : DataModel
{
    public float CurrentElo;
    public float StartingElo;
    public float WinStep = 5;
    public float LooseStep = 5;
    public float IconCountChangeStep = 20;
    public float MinElo = -50;
    public float MaxElo = 50;
}

/// <summary>A rating of skill from older builds, kept for the day when it is wanted again.</summary>
public sealed class EloData : BaseData<EloModel, EloData>
{
    /// <summary>
    /// Older builds kept whole numbers, which widen to the model's floats. The fallbacks repeat the
    /// model's initial values, so change both together; the keys must stay as they were written.
    /// </summary>
    protected override void ConvertOldDataIfExist()
    {
        var old = Preferences.Current;
        model.CurrentElo = old.GetInt("CurrentElo");
        model.StartingElo = old.GetInt("StartingElo");
        model.WinStep = old.GetInt("WinStep", 5);
        model.LooseStep = old.GetInt("LooseStep", 5);
        model.IconCountChangeStep = old.GetInt("IconCountChangeStep", 20);
        model.MinElo = old.GetInt("MinElo", -50);
        model.MaxElo = old.GetInt("MaxElo", 50);
    }
}
