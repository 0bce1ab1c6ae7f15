using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Oravine.Backend.Content;

/// <summary>A place in a document. Reading it as something that it isn't throws a fault that names its file and its path.</summary>
/// <param name="files">The file that brought each path; a path without an entry lies in the file of its parent, and that of the document is "".</param>
internal sealed class Member(JsonNode? node, string name, Member? parent, IReadOnlyDictionary<string, string> files)
{
    /// <summary>Null when the member is absent or null.</summary>
    public JsonNode? Node => node;

    public string Name => name;

    /// <summary>This member, unless it is absent or null: <c>entry["limit"].IfPresent?.Whole() ?? 5</c>.</summary>
    public Member? IfPresent => node == null ? null : this;

    /// <summary>Absent too if this member is.</summary>
    public Member this[string child] => Child(IfPresent?.Object()[child], child);

    // Put together only for a fault: a document has thousands of members.
    private string Path => parent switch
    {
        null => "",
        { Node: JsonArray } => $"{parent.Path}[{name}]",
        _ => PathOf(parent.Path, name),
    };

    private string File => files.GetValueOrDefault(Path) ?? parent!.File;

    public static string PathOf(string parent, string child) => parent.Length == 0 ? child : $"{parent}.{child}";

    public JsonObject Object() => node as JsonObject ?? throw Fault("must be an object");

    /// <summary>None when this member is absent.</summary>
    public IEnumerable<Member> Members() => IfPresent?.Object().Select(member => Child(member.Value, member.Key)) ?? [];

    /// <summary>None when this member is absent.</summary>
    public IEnumerable<Member> Items() => node switch
    {
        null => [],
        JsonArray items => items.Select((item, index) => Child(item, $"{index}")),
        _ => throw Fault("must be a list"),
    };

    public string Text() => node?.GetValueKind() == JsonValueKind.String ? node.GetValue<string>() : throw Fault("must be a text");

    public bool Flag() => node?.GetValueKind() is JsonValueKind.True or JsonValueKind.False ? node.GetValue<bool>() : throw Fault("must be true or false");

    public int Whole(int least = 0, int most = int.MaxValue) =>
        node?.GetValueKind() == JsonValueKind.Number && int.TryParse(node.ToJsonString(), out var number) && number >= least && number <= most
            ? number
            : throw Fault(most == int.MaxValue ? $"must be a whole number of at least {least}" : $"must be a whole number from {least} to {most}");

    /// <summary>A number above 0 that need not be whole, up to a million.</summary>
    public double Positive() =>
        node?.GetValueKind() == JsonValueKind.Number && double.TryParse(node.ToJsonString(), CultureInfo.InvariantCulture, out var number) && number is > 0 and <= 1e6
            ? number
            : throw Fault("must be a number above 0, up to a million");

    /// <summary>Catches misspelt names, which would otherwise pass for absent ones.</summary>
    public void AllowOnly(params string[] names)
    {
        if (IfPresent?.Object().FirstOrDefault(member => !names.Contains(member.Key)).Key is { } unknown)
            throw this[unknown].Fault($"is none of {string.Join(", ", names)}");
    }

    public ContentException Fault(string problem) => new($"{File}: \"{Path}\" {problem}");

    private Member Child(JsonNode? child, string childName) => new(child, childName, this, files);
}
