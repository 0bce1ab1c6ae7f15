namespace Oravine.Game.Base.Kits.Assets;

/// <summary>Something that ships with the game, by its key: "Popups/OutOfLives", "icons/heart".</summary>
public abstract record BuiltInAsset : IAsset
{
    internal abstract string Key { get; }
}

public record AddressableAsset(string Address) : BuiltInAsset
{
    internal override string Key => Address;
}

public sealed record ResourceAsset(string ResourcesPath) : BuiltInAsset
{
    internal override string Key => ResourcesPath;

    public override string ToString() => $"(Resources Path:{ResourcesPath})";
}
