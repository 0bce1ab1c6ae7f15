/*
 * Keeps the player's points and the range from which a win's points are drawn.
 * GenerateVirtueToClaim draws and remembers an amount, and ClaimGeneratedVirtuePoints later adds
 * that same amount to the total, so the number shown in between can match the one paid out.
 */
namespace Oravine.Game.Base.PlayerData;

public sealed class VirtueModel : DataModel
{
    public int VirtuePoint;
    public int MaxVirtueToClaim = 15;
    public int MinVirtueToClaim = 10;
}

/// <summary>The points that players collect for winning; how many a win brings is drawn.</summary>
public sealed class VirtueData : BaseData<VirtueModel, VirtueData>
{
    /// <summary>
    /// Held on the instance and not in the model. It is 0 until the first draw, so claiming before
    /// that adds nothing.
    /// </summary>
    private int _virtueToClaim;

    public static int VirtuePoint { get => Model.VirtuePoint; set => Set(ref Model.VirtuePoint, value); }

    /// <summary>Itself never drawn.</summary>
    public static int MaxVirtueToClaim { get => Model.MaxVirtueToClaim; set => Set(ref Model.MaxVirtueToClaim, value); }

    public static int MinVirtueToClaim { get => Model.MinVirtueToClaim; set => Set(ref Model.MinVirtueToClaim, value); }

    /// <summary>The points drawn last.</summary>
    public static int VirtueToClaim { get => Instance._virtueToClaim; set => Instance._virtueToClaim = value; }

    public static int GenerateVirtueToClaim() => VirtueToClaim = CalculateRandomVirtuePoint();

    /// <summary>
    /// With the defaults this draws 10 to 14. A maximum below the minimum is raised to it, so the
    /// bounds never arrive reversed: 10 and 8 become 10 and 10.
    /// </summary>
    public static int CalculateRandomVirtuePoint() => Dice.Int(MinVirtueToClaim, Math.Max(MinVirtueToClaim, MaxVirtueToClaim));

    /// <summary>
    /// The draw is not cleared by claiming, so call this once for each draw.
    /// </summary>
    public static void ClaimGeneratedVirtuePoints() => ClaimVirtuePoint(VirtueToClaim);

    public static void ClaimVirtuePoint(int claimedPoints) => VirtuePoint += claimedPoints;

    protected override void ConvertOldDataIfExist()
    {
        var old = Preferences.Current;
        model.VirtuePoint = old.GetInt("VirtuePoint");
        model.MaxVirtueToClaim = old.GetInt("MaxVirtueToClaim", model.MaxVirtueToClaim);
        model.MinVirtueToClaim = old.GetInt("MinVirtueToClaim", model.MinVirtueToClaim);
    }
}
