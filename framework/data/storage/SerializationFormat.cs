/*
 * Names the format a data provider carries; one never set is Binary.
 */
namespace Talvori.Data;

public enum SerializationFormat { Binary, Json }
