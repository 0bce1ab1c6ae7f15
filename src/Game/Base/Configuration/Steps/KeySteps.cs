using System.Globalization;
using Oravine.Game.Base.Configuration.Remote;

namespace Oravine.Game.Base.Configuration.Steps;

/// <summary>Hands the texts of a flat table to their owners, and knows the built-in text of every document among them.</summary>
public sealed class KeySteps : OrderedSteps<IReadOnlyDictionary<string, string>>
{
    private readonly Dictionary<string, Func<string>> _builtInDocuments = [];

    public IReadOnlyDictionary<string, Func<string>> BuiltInDocuments => _builtInDocuments;

    /// <summary>The step fails when the table lacks the key.</summary>
    public void Text(int order, string key, Action<string> apply) => Add(order, key, values => apply(values[key]));

    /// <summary>Digits with an optional sign; anything else fails.</summary>
    public void Number(int order, string key, Action<int> apply) =>
        Text(order, key, text => apply(int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture)));

    /// <summary>Anything but "true" is false.</summary>
    public void Flag(int order, string key, Action<bool> apply) => Text(order, key, text => apply(ConfigInitializer.BoolLocalData(text)));

    /// <summary>A JSON text that its owner reads.</summary>
    public void Document(int order, string key, Func<string> builtIn, Action<string> apply)
    {
        BuiltIn(key, builtIn);
        Text(order, key, apply);
    }

    /// <summary>Ships a document that has no step of its own.</summary>
    public void BuiltIn(string key, Func<string> text) => _builtInDocuments.Add(key, text);
}
