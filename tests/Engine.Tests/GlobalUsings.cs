global using Dict = System.Collections.Generic.OrderedDictionary<string, object?>;
// xunit has a Record of its own.
global using Record = Engine.Record;
