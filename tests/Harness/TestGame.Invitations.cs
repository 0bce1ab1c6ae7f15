using System.Text.Json.Nodes;

namespace Oravine.Harness;

public sealed partial class TestGame
{
    /// <summary>Whether players can invite their friends; from level 24 on its pop-up greets them once.</summary>
    public bool HasInvitations { get; set; }

    private void RemoveInvitations(JsonObject calendar)
    {
        var events = calendar["events"]!.AsObject();
        foreach (var (name, _) in events.Where(entry => !HasInvitations && $"{entry.Value!["type"]}".StartsWith("invite_friends", StringComparison.Ordinal)).ToList())
            events.Remove(name);
    }
}
