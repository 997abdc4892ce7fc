/*
 * Turns an object graph into JSON text by walking its fields and elements. Serialize makes one
 * StringBuilder and passes it down in the args; Write picks the form by the value's runtime type,
 * and the methods for objects, sequences, arrays and dictionaries call it again for what they
 * hold. If the outermost object is an IGenericDataProvider, WriteField hands some of the fields to
 * GenericDataWriter, which finds their values by the path in the args. Two further methods go the
 * other way and put objects into generic data through GenericDataBuilder.
 */
using System.Collections;
using System.Text;
using Talvori.Utility;

namespace Talvori.Serialization.Json;

/// <summary>Writes objects as JSON by their fields. An object that refers back to itself must not be written: it would never end.</summary>
public static class JsonSerializer
{
    /// <summary>The member that names an object's type.</summary>
    public const string EncodedTypeKey = "core_InstanceType";

    /// <summary>The member that holds a plain value in generic data.</summary>
    public const string EncodedValueKey = "core_InstanceValue";

    /// <param name="key">Written before the value, as the name of a member.</param>
    public static string Serialize(object? value, string? key = null)
    {
        var text = new StringBuilder();
        // The key is put in unescaped, so it must already be fit for JSON. With the key "a" and
        // the value 1 the result is "a":1, a member without braces around it.
        if (!string.IsNullOrEmpty(key))
            text.Append('"').Append(key).Append("\":");
        // The outermost value alone decides whether there is a provider. One that lies deeper is
        // written like other objects, and paths keep counting from the top.
        Write(value, null, new JsonSerializationArgs(text, value as IGenericDataProvider));
        return text.ToString();
    }

    /// <summary>The text of a plain value, without quotes.</summary>
    public static string ObjectValueToString(object? value) => JsonScalars.Write(value);

    /// <summary>Puts the object's fields into the generic data of a section, below a subtree of it.</summary>
    public static void FillGenericDataForObject(IGenericDataProvider provider, object from, PropertyTree parent)
    {
        // The subtree must belong to this provider's tree, since it is this provider that is then
        // marked as changed.
        GenericDataBuilder.Fill(from, parent);
        provider.MarkDirty();
    }

    /// <summary>Stores an object there with its type and all its values.</summary>
    public static void SerializeToGenericObject(PropertyTree parent, object? value) => GenericDataBuilder.Store(value, parent);

    /// <param name="field">Where the value comes from; elements of lists come from none.</param>
    /// <param name="namesType">Whether an object could be of several types there, so that its own is written.</param>
    internal static void Write(object? value, JsonField? field, JsonSerializationArgs args, bool namesType = false)
    {
        var text = args.Text;
        // The order of the cases matters. Strings, dictionaries and arrays are enumerable too and
        // must be caught before IEnumerable; nint and nuint are primitive and must be caught
        // before the numbers.
        switch (value)
        {
            case null:
                text.Append("null");
                break;
            case string s:
                JsonText.Enquote(s, text);
                break;
            case Enum member:
                WriteEnum(member, field, text);
                break;
            // Native integers are logged and written as null, which keeps the JSON around them
            // well formed.
            case nint or nuint:
                Log.ErrorFormat("Unable to parse object {0} of type {1} with key {2}", value, value.GetType(), field?.MemberName);
                text.Append("null");
                break;
            case DateTime or TimeSpan:
                text.Append('"').Append(JsonScalars.Write(value)).Append('"');
                break;
            // Needs its own label, because IsPrimitive is false for decimal.
            case decimal:
            case ValueType when value.GetType().IsPrimitive:
                // The mark is read from the field that holds the value itself. Elements of a list
                // are written with no field and so stay without quotes.
                string quote = field?.IsWrittenAsText == true ? "\"" : "";
                text.Append(quote).Append(JsonScalars.Write(value)).Append(quote);
                break;
            case PropertyTree tree:
                JsonPrinter.Print(tree, text);
                break;
            case ICustomJsonSerialization custom:
                JsonPrinter.Print(custom.Serialize(), text);
                break;
            case IDictionary dictionary:
                WriteDictionary(dictionary, args.GoDeeper(field));
                break;
            case Array array:
                WriteArray(array, args);
                break;
            // A collection class marked with SerializeToJsonDirectlyAttribute, or derived from
            // such a class, falls through to the default case and is written by its fields.
            case IEnumerable elements when !value.GetType().IsDefined(typeof(SerializeToJsonDirectlyAttribute), inherit: true):
                WriteSequence(elements, args.GoDeeper(field));
                break;
            default:
                WriteObject(value, namesType || field?.WritesTypeName == true, args.GoDeeper(field));
                break;
        }
    }

    static void WriteEnum(Enum member, JsonField? field, StringBuilder text)
    {
        // Either the field or the enumeration type can ask for names. Otherwise the underlying
        // number is written; JsonScalars.TryRead takes both forms.
        if (field?.IsWrittenAsText == true || member.GetType().IsDefined(typeof(SerializeToJsonAsStringAttribute), inherit: false))
            JsonText.Enquote(member.ToString(), text);
        else
            text.Append(member.ToString("D"));
    }

    static void WriteObject(object value, bool namesType, JsonSerializationArgs args)
    {
        var type = value.GetType();
        var text = args.Text;
        text.Append('{');
        // The name is written if the place could hold several types or the class asks for it;
        // derived classes inherit that wish.
        if (namesType || type.IsDefined(typeof(EncodeInstanceTypeToJsonAttribute), inherit: true))
        {
            JsonText.BeginMember(EncodedTypeKey, text);
            JsonText.Enquote(ReflectionUtility.GetTypeName(type), text);
        }
        foreach (var field in JsonField.Of(type))
            WriteField(field, field.Get(value), args);
        text.Append('}');
    }

    static void WriteField(JsonField field, object? value, JsonSerializationArgs args)
    {
        // In a section, a null in a field that isn't scalar may mean that the value lies in the
        // generic data. A null list is therefore looked up there, and becomes null in JSON if
        // there is no subtree; a null string is written as null at once.
        bool isElsewhere = field.HoldsGenericData || value is null && args.DataProvider is not null && !JsonScalars.IsScalar(field.Type);
        // This check has to come before BeginMember, as otherwise a member name without a value
        // would be left in the text. The field is logged and missing from the JSON.
        if (isElsewhere && args.DataProvider is null)
        {
            Log.ErrorFormat("Could not serialize generic data of the {0}", field.Type);
            return;
        }
        JsonText.BeginMember(field.MemberName, args.Text);
        // GenericDataWriter uses the path as it stands, so the field's name is added before the
        // call.
        if (isElsewhere)
            GenericDataWriter.Write(field, args.GoDeeper(field));
        else
            Write(value, field, args);
    }

    static void WriteSequence(IEnumerable elements, JsonSerializationArgs args)
    {
        args.Text.Append('[');
        // Interfaces count as abstract too. A List<object> doesn't, so its elements are written
        // without type names unless their classes ask for them.
        bool namesTypes = elements.GetType().GetGenericArguments() is [{ IsAbstract: true }];
        int index = 0;
        foreach (object? element in elements)
        {
            JsonText.Separate(args.Text);
            Write(element, null, args.GoDeeper(index++), namesTypes);
        }
        args.Text.Append(']');
    }

    /// <summary>Of an array of several ranks, a list of lists.</summary>
    static void WriteArray(Array array, JsonSerializationArgs args)
    {
        // Length is the product of all ranks, so an array of 2 by 0 is written as [] and not as
        // [[],[]].
        if (array.Length == 0)
        {
            args.Text.Append("[]");
            return;
        }
        bool namesTypes = array.GetType().GetElementType()!.IsAbstract;
        // One enumerator serves all ranks. It runs through the last index fastest, which is the
        // order in which WriteRank reaches the innermost places: the rows 1, 2 and 3, 4 become
        // [[1,2],[3,4]].
        var elements = array.GetEnumerator();
        WriteRank(0);

        void WriteRank(int rank)
        {
            args.Text.Append('[');
            for (int i = 0; i < array.GetLength(rank); i++)
            {
                JsonText.Separate(args.Text);
                // Outer ranks only open a further list; the enumerator moves on at the innermost
                // rank alone.
                if (rank < array.Rank - 1)
                    WriteRank(rank + 1);
                else if (elements.MoveNext())
                    Write(elements.Current, null, args, namesTypes);
            }
            args.Text.Append(']');
        }
    }

    static void WriteDictionary(IDictionary dictionary, JsonSerializationArgs args)
    {
        var text = args.Text;
        var type = dictionary.GetType();
        // The runtime type itself must be generic with two arguments, so a plain class derived
        // from Dictionary<string, int> is refused. Keys must be primitive, enumerations or
        // strings, as they have to become member names.
        string? fault =
            !type.IsGenericType ? "Can't serialize non-generic dictionary"
            : type.GetGenericArguments() is not [var key, _] ? "Can't serialize dictionary of different number of args than 2!"
            : !key.IsPrimitive && !key.IsEnum && key != typeof(string) ? $"Type {key.FullName} can't be used as a key in serialized dictionary!"
            : null;
        if (fault is not null)
        {
            // Unlike GenericDataWriter, which throws, this logs the fault and writes null, so that
            // the rest of the object still gets written.
            Log.Error(fault);
            text.Append("null");
            return;
        }
        text.Append('{');
        bool namesTypes = type.GetGenericArguments()[1].IsAbstract;
        foreach (DictionaryEntry entry in dictionary)
        {
            // Keys get their text from JsonScalars.Write, which escapes strings and gives
            // enumerations by name, although the same enumeration as a value is written as a
            // number by default.
            JsonText.BeginMember(JsonScalars.Write(entry.Key), text);
            Write(entry.Value, null, args, namesTypes);
        }
        text.Append('}');
    }
}
