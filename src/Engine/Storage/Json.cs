using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Oravine.Engine.Storage;

/// <summary>
/// The forms in which the program writes JSON. All read names in any case, write nulls, leave the keys of maps alone
/// and keep dates in payloads as the text that they are.
/// </summary>
public static class Json
{
    /// <summary>Names as the types declare them: files.</summary>
    public static readonly JsonSerializerSettings Declared = With(new DefaultNamingStrategy());

    /// <summary>Names in camelCase: requests to the backend.</summary>
    public static readonly JsonSerializerSettings CamelCase = With(new CamelCaseNamingStrategy());

    /// <summary>Names in snake_case: board layouts.</summary>
    public static readonly JsonSerializerSettings SnakeCase = With(new SnakeCaseNamingStrategy());

    public static string Write(object? value, JsonSerializerSettings? form = null) =>
        JsonConvert.SerializeObject(value, form ?? Declared);

    public static T? Read<T>(string text, JsonSerializerSettings? form = null) =>
        JsonConvert.DeserializeObject<T>(text, form ?? Declared);

    /// <summary>Reads into an object that stands already: lists are added to, maps and inner objects are filled.</summary>
    public static void Fill(object target, string text, JsonSerializerSettings? form = null) =>
        JsonConvert.PopulateObject(text, target, form ?? Declared);

    /// <summary>The text as a tree whose values are just as they were written.</summary>
    public static JToken Tree(string text) => Read<JToken>(text) ?? JValue.CreateNull();

    private static JsonSerializerSettings With(NamingStrategy names) => new()
    {
        ContractResolver = new PlainContractResolver { NamingStrategy = names },
        DateParseHandling = DateParseHandling.None,
    };
}
