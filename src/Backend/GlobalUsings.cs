global using Quelto.Norvek.Diagnostics;
// Messages and records share many names: on the wire they are Wire.Session, Wire.Account and so on.
global using Wire = Norvek.Protobuf;
