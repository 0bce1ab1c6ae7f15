using System.Text.Json.Nodes;

namespace Oravine.Harness;

public sealed partial class TestGame
{
    /// <summary>Whether the season pass and its sale run.</summary>
    public bool HasPass { get; set; }

    private void RemovePass(JsonObject calendar)
    {
        if (HasPass)
            return;
        calendar["events"]!.AsObject().Remove("season-pass");
        calendar["events"]!.AsObject().Remove("season-pass-sale");
    }
}
