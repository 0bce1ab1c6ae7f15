namespace Oravine.Harness;

public sealed partial class TestGame
{
    /// <summary>Whether won levels charge the super booster.</summary>
    public bool HasSuperBooster { get; set; }
}
