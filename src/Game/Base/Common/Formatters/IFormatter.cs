namespace Oravine.Game.Base.Common.Formatters;

/// <summary>Turns a value into the text that the player reads.</summary>
public interface IFormatter<in T>
{
    string Format(T value);
}
